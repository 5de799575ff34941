using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The land behind all tabs but the castle.</summary>
sealed class TabBackgroundPresenter : UiPresenter;
