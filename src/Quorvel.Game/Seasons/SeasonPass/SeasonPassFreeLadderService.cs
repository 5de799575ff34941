using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

public interface ISeasonPassFreeLadderService : ILadderService;

public sealed class SeasonPassFreeLadderService(
    SeasonPassFreeLadderModel model, IMessageHubService messageHub, IRewardService rewardService, IResourcesDataProvider resources)
    : LadderService(model, messageHub, rewardService, resources), ISeasonPassFreeLadderService;

sealed class SeasonPassFreeLadderListener(IMessageHubService messageHub, ISeasonPassFreeLadderService service, ISeasonPassFreeLadderDataProvider ladder)
    : LadderListener(messageHub, service, ladder);
