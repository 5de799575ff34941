using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

/// <summary>After the purchase of a level the pass looks different.</summary>
public sealed class SeasonPassLevelUnlockPresenter : SeasonPassUnlockPresenter
{
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnClosing() => messageHub.Publish(new LadderMessages.SeasonPassLevelUpdateMessage());
}
