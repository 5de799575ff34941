using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

/// <summary>Confirms the purchase of a level, and refreshes the season pass when it closes.</summary>
public sealed class SeasonPassLevelUnlockPresenter : SeasonPassUnlockPresenter
{
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnClosing() => messageHub.Publish(new LadderMessages.SeasonPassLevelUpdateMessage());
}
