using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Videos;

/// <param name="HighlightTransform">What the panel points at.</param>
public sealed record VideoRewardIncidentPanelUiData(Transform HighlightTransform) : IUiData;
