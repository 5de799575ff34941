using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Only shows a spinner.</summary>
public sealed class SlowConnectionPanelPresenter : UiPresenter;
