using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>The player has reached the last arena.</summary>
public sealed class EndOfContentPopupPresenter : UiPresenter;
