using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Online;

sealed class AllianceAccountPushProtoHandler(AllianceConverterService converter, IAllianceService service) : BaseProtoHandler<AllianceAccountPush>
{
    protected override void Handle(AllianceAccountPush message, bool isSocketPush) =>
        service.HandleAllianceAccountPush(message.AllianceId, new(message.PlayerId!), converter.Convert(message.Role!));
}

sealed class AllianceApplicationPushHandler(IAllianceService service) : BaseProtoHandler<AllianceApplicationPushDto>
{
    protected override void Handle(AllianceApplicationPushDto message, bool isSocketPush) =>
        service.HandleAllianceApplicationPush(AllianceConverterService.Convert(message));
}

sealed class AllianceMembersResponseProtoHandler(AllianceConverterService converter, IAllianceService service) : BaseProtoHandler<AllianceMembersResponse>
{
    protected override void Handle(AllianceMembersResponse message, bool isSocketPush) =>
        service.HandleAllianceMembersResponse(message.AllianceId, message.Members.ConvertAll(converter.Convert));
}

sealed class AllianceMemberUpdatedPushProtoHandler(AllianceConverterService converter, IAllianceService service)
    : BaseProtoHandler<AllianceMemberUpdatedPush>
{
    protected override void Handle(AllianceMemberUpdatedPush message, bool isSocketPush) =>
        service.HandleAllianceMemberUpdatedPush(converter.Convert(message.Member!));
}

sealed class AlliancePlayerAddedPushProtoHandler(AllianceConverterService converter, IAllianceService service) : BaseProtoHandler<AlliancePlayerAddedPush>
{
    protected override void Handle(AlliancePlayerAddedPush message, bool isSocketPush) =>
        service.HandleAlliancePlayerAddedPush(message.AllianceId, converter.Convert(message.Member!));
}

sealed class AlliancePlayerNotInAlliancePushHandler(IAllianceService service) : BaseProtoHandler<AlliancePlayerNotInAlliancePush>
{
    protected override void Handle(AlliancePlayerNotInAlliancePush message, bool isSocketPush) => service.HandleAlliancePlayerNotInAlliancePush();
}

sealed class AlliancePlayerRemovedPushProtoHandler(IAllianceService service) : BaseProtoHandler<AlliancePlayerRemovedPush>
{
    protected override void Handle(AlliancePlayerRemovedPush message, bool isSocketPush) =>
        service.HandleAlliancePlayerRemovedPush(message.AllianceId, new(message.PlayerId!));
}

sealed class AlliancePushProtoHandler(IAllianceService service) : BaseProtoHandler<AlliancePush>
{
    protected override void Handle(AlliancePush message, bool isSocketPush) =>
        service.HandleAlliancePush(AllianceConverterService.Convert(message.Alliance!));
}

sealed class SearchAllianceResponseProtoHandler(AllianceConverterService converter, IAllianceService service) : BaseProtoHandler<SearchAllianceResponse>
{
    protected override void Handle(SearchAllianceResponse message, bool isSocketPush) =>
        service.HandleSearchAllianceResponse(message.Alliances.ConvertAll(converter.Convert));
}
