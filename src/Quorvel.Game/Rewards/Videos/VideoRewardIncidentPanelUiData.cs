using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Videos;

/// <param name="HighlightTransform">The object that the panel highlights.</param>
public sealed record VideoRewardIncidentPanelUiData(Transform HighlightTransform) : IUiData;
