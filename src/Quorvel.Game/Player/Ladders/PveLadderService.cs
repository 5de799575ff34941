using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Ladders;

public interface IPveLadderService : ILadderService;

public sealed class PveLadderService(
    PveLadderModel model, IMessageHubService messageHub, IRewardService rewardService, IResourcesDataProvider resources)
    : LadderService(model, messageHub, rewardService, resources), IPveLadderService;

sealed class PveLadderListener(IMessageHubService messageHub, IPveLadderService ladderService, IPveLadderDataProvider pveLadder)
    : LadderListener(messageHub, ladderService, pveLadder);
