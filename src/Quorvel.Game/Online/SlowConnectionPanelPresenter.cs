using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>A spinner, and nothing else.</summary>
public sealed class SlowConnectionPanelPresenter : UiPresenter;
