using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Tells the player that they have reached the last arena.</summary>
public sealed class EndOfContentPopupPresenter : UiPresenter;
