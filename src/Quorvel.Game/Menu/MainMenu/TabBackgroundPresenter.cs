using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The landscape behind all tabs except the castle.</summary>
sealed class TabBackgroundPresenter : UiPresenter;
