using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>Sends the player's requests to the server, and applies its messages to the model.</summary>
public interface IAllianceService
{
    /// <summary>Deducts the price. Does nothing if the player can't afford it.</summary>
    void CreateAlliance(AllianceSettingsVO settings);
    void ChangeAllianceSettings(AllianceSettingsVO settings);
    void SendSearchSuggestedAlliancesRequest();
    void SendSearchAllianceRequest(string search, bool canJoin);
    void SendKickAllianceMemberRequest(PlayerId playerId);
    void SendApplyAllianceRequest(long allianceId);
    void SendCancelApplicationRequest(long allianceId);
    void SendAllianceAcceptApplicationRequest(AllianceApplicationVO application);
    void SendAllianceRejectApplicationRequest(AllianceApplicationVO application);
    void HandleAlliancePush(AllianceVO alliance);
    void HandleSearchAllianceResponse(List<AllianceWithLeaderVO> alliances);
    void HandleAllianceMembersResponse(long allianceId, List<AllianceMemberVO> members);
    void HandleAllianceMemberUpdatedPush(AllianceMemberVO member);
    void HandleAllianceAccountPush(long allianceId, PlayerId playerId, AllianceMemberRoleDefinition role);
    void HandleAlliancePlayerAddedPush(long allianceId, AllianceMemberVO member);
    void HandleAlliancePlayerRemovedPush(long allianceId, PlayerId playerId);
    void HandleAllianceApplicationPush(AllianceApplicationVO application);
    void HandleAlliancePlayerNotInAlliancePush();
    void JoinAlliance(long allianceId);
    void LeaveAlliance();
    void ResetHasBeenKickedFromAlliance();
    void ClearNotifications();

    /// <summary>Keeps exactly one leader: a new leader replaces the old one, and a leader who steps down is succeeded by the next in rank.</summary>
    void ChangeRole(AllianceMemberVO member, AllianceMemberRoleDefinition newRole);
}

sealed class AllianceService : IAllianceService
{
    public const string
        RPC_CREATE = "alliance_create",
        RPC_CHANGE_SETTINGS = "alliance_change_settings",
        RPC_LEAVE = "alliance_leave",
        RPC_SEARCH_SUGGESTED = "alliance_search_suggested",
        RPC_SEARCH = "alliance_search",
        RPC_KICK = "alliance_kick",
        RPC_SEND_APPLICATION = "alliance_send_application",
        RPC_CANCEL_APPLICATION = "alliance_cancel_application",
        RPC_ACCEPT_APPLICATION = "alliance_accept_application",
        RPC_REJECT_APPLICATION = "alliance_reject_application",
        RPC_JOIN = "alliance_join",
        RPC_CHANGE_ROLE = "alliance_change_role";

    const int SearchPageSize = 20;

    public sealed class AllianceLeaveRequest : NakamaMessage;

    public sealed class SearchSuggestedAlliancesRequest : NakamaMessage;

    readonly AllianceModel model;
    readonly NakamaGateway gateway;
    readonly NakamaClientService client;
    readonly IMessageHubService messageHub;
    readonly IAllianceDataProvider alliances;
    readonly IPlayersDataProvider players;
    readonly IResourcesDataProvider ownedResources;
    readonly IResourceService resources;
    readonly IDateTimeProvider clock;

    public AllianceService(
        AllianceModel model, NakamaGateway gateway, NakamaClientService client, IMessageHubService messageHub, IAllianceDataProvider alliances,
        IPlayersDataProvider players, IResourcesDataProvider ownedResources, IResourceService resources, IDateTimeProvider clock)
    {
        (this.model, this.gateway, this.client, this.messageHub, this.alliances) = (model, gateway, client, messageHub, alliances);
        (this.players, this.ownedResources, this.resources, this.clock) = (players, ownedResources, resources, clock);

        gateway.RegisterRpc(typeof(AllianceCreateMessage), RPC_CREATE);
        gateway.RegisterRpc(typeof(AllianceChangeSettingsMessage), RPC_CHANGE_SETTINGS);
        gateway.RegisterRpc(typeof(AllianceLeaveRequest), RPC_LEAVE);
        gateway.RegisterRpc(typeof(SearchSuggestedAlliancesRequest), RPC_SEARCH_SUGGESTED);
        gateway.RegisterRpc(typeof(SearchAllianceRequest), RPC_SEARCH);
        gateway.RegisterRpc(typeof(AllianceKickMessage), RPC_KICK);
        gateway.RegisterRpc(typeof(AllianceApplyApplicationMessage), RPC_SEND_APPLICATION);
        gateway.RegisterRpc(typeof(AllianceCancelApplicationMessage), RPC_CANCEL_APPLICATION);
        gateway.RegisterRpc(typeof(AllianceAcceptApplicationMessage), RPC_ACCEPT_APPLICATION);
        gateway.RegisterRpc(typeof(AllianceRejectApplicationMessage), RPC_REJECT_APPLICATION);
        gateway.RegisterRpc(typeof(AllianceJoinMessage), RPC_JOIN);
        gateway.RegisterRpc(typeof(AllianceChangeRoleMessage), RPC_CHANGE_ROLE);
    }

    // Requests of the player.

    public void CreateAlliance(AllianceSettingsVO settings)
    {
        var costs = alliances.GetAllianceConfigurationDefinition().Costs;
        if (!ownedResources.HasNeededResources(costs))
            return;
        // Costs are negative amounts.
        foreach (var cost in costs)
            resources.ModifyResource(cost);
        gateway.SendMessage(new AllianceCreateMessage { Settings = Convert(settings), CreatedAt = clock.UtcNow });
    }

    public void ChangeAllianceSettings(AllianceSettingsVO settings)
    {
        // Only the server knows a new alliance until it has answered.
        if (model.Alliance is { } own)
            own.AllianceSettings = settings;
        gateway.SendMessage(Convert(settings));
    }

    static AllianceChangeSettingsMessage Convert(AllianceSettingsVO settings) => new()
    {
        Name = settings.Name,
        Description = settings.Description,
        Locale = settings.Locale,
        IconId = settings.IconId,
        CrestId = settings.CrestId,
        Admission = settings.AdmissionType,
    };

    public void SendSearchSuggestedAlliancesRequest() => gateway.SendMessage(new SearchSuggestedAlliancesRequest());

    public void SendSearchAllianceRequest(string search, bool canJoin) =>
        gateway.SendMessage(new SearchAllianceRequest { PageSize = SearchPageSize, Search = search, CanJoin = canJoin });

    public void SendKickAllianceMemberRequest(PlayerId playerId) => gateway.SendMessage(new AllianceKickMessage { TargetPlayerId = playerId.Value });

    public void SendApplyAllianceRequest(long allianceId)
    {
        SetHasApplied(allianceId, true);
        gateway.SendMessage(new AllianceApplyApplicationMessage { AllianceId = allianceId });
    }

    public void SendCancelApplicationRequest(long allianceId)
    {
        SetHasApplied(allianceId, false);
        gateway.SendMessage(new AllianceCancelApplicationMessage { AllianceId = allianceId });
    }

    void SetHasApplied(long allianceId, bool hasApplied)
    {
        if (model.GetAllianceById(allianceId) is { } found)
            found.HasApplied = hasApplied;
    }

    public void SendAllianceAcceptApplicationRequest(AllianceApplicationVO application)
    {
        CloseApplication(application);
        gateway.SendMessage(new AllianceAcceptApplicationMessage { TargetPlayerId = application.PlayerInfo.PlayerId.Value });
    }

    public void SendAllianceRejectApplicationRequest(AllianceApplicationVO application)
    {
        CloseApplication(application);
        gateway.SendMessage(new AllianceRejectApplicationMessage { TargetPlayerId = application.PlayerInfo.PlayerId.Value });
    }

    /// <summary>Only removes the application from the list. Its state stays, as the server decides about the player.</summary>
    void CloseApplication(AllianceApplicationVO application)
    {
        model.DeleteApplication(application.PlayerInfo.PlayerId);
        messageHub.Publish(new AllianceMessages.AllianceApplicationUpdated(application));
    }

    public void JoinAlliance(long allianceId) => gateway.SendMessage(new AllianceJoinMessage { AllianceId = allianceId });

    public void LeaveAlliance()
    {
        model.ClearAlliance();
        gateway.SendMessage(new AllianceLeaveRequest());
    }

    public void ResetHasBeenKickedFromAlliance() => model.HasBeenKickedFromAlliance = false;
    public void ClearNotifications() => model.IsThereANewNotification = false;

    public void ChangeRole(AllianceMemberVO member, AllianceMemberRoleDefinition newRole)
    {
        var oldRole = member.RoleDefinition;
        if (oldRole.DefinitionId == newRole.DefinitionId)
            return;

        List<AllianceMemberVO> others = [.. model.Alliance?.AllianceMemberVos?.Values ?? Enumerable.Empty<AllianceMemberVO>()];
        others.RemoveAll(other => other.PlayerInfoVO.PlayerId == member.PlayerInfoVO.PlayerId);
        if (oldRole.IsAllianceLeader)
        {
            if (others.OrderByDescending(other => other.RoleDefinition.Permissions.Count).FirstOrDefault() is { } heir)
                heir.RoleDefinition = oldRole;
        }
        else if (newRole.IsAllianceLeader && others.Find(other => other.RoleDefinition.IsAllianceLeader) is { } leader)
            leader.RoleDefinition = leader.RoleDefinition.LowerRank ?? oldRole;

        member.RoleDefinition = newRole;
        messageHub.Publish(new AllianceMessages.AllianceMemberRoleUpdatedMessage(model.Alliance));
        gateway.SendMessage(new AllianceChangeRoleMessage
        {
            TargetPlayerId = member.PlayerInfoVO.PlayerId.Value, TargetRoleDefinitionId = newRole.DefinitionId,
        });
    }

    // Messages of the server, in any order.

    AllianceVO? FindAlliance(long allianceId) => IsOwn(allianceId) ? model.Alliance : model.GetAllianceById(allianceId);
    bool IsOwn(long allianceId) => model.Alliance?.AllianceId == allianceId;
    bool IsOwnPlayer(PlayerId playerId) => playerId == players.GetOwnPlayer().PlayerId;

    public void HandleAlliancePush(AllianceVO alliance)
    {
        var previous = model.Alliance;
        if (previous?.AllianceId == alliance.AllianceId)
        {
            // Updated in place, as screens hold the object, and the message doesn't include its members.
            previous.MemberCount = alliance.MemberCount;
            previous.AllianceSettings = alliance.AllianceSettings;
        }
        else
            model.Alliance = alliance;

        if (model.AllianceMemberVOsByAllianceId is { } known)
            model.Alliance!.AllianceMemberVos = known.GetValueOrDefault(alliance.AllianceId);
        messageHub.Publish(new AllianceMessages.AllianceUpdatedMessage(alliance, previous));
    }

    public void HandleSearchAllianceResponse(List<AllianceWithLeaderVO> alliances)
    {
        model.SuggestedAlliances = alliances;
        messageHub.Publish(new AllianceMessages.AllianceSearchMessage(alliances));
    }

    public void HandleAllianceMembersResponse(long allianceId, List<AllianceMemberVO> members)
    {
        Dictionary<PlayerId, AllianceMemberVO> byPlayer = [];
        foreach (var member in members)
            byPlayer[member.PlayerInfoVO.PlayerId] = member;

        if (client.Session is { } session && members.Find(member => member.PlayerInfoVO.PlayerId.Value == session.UserId) is { } own)
        {
            model.AllianceMemberVOsByAllianceId = new() { [allianceId] = byPlayer };
            HandleAllianceAccountPush(allianceId, own.PlayerInfoVO.PlayerId, own.RoleDefinition);
        }

        if (FindAlliance(allianceId) is not { } alliance)
            return;
        alliance.AllianceMemberVos = byPlayer;
        messageHub.Publish(new AllianceMessages.AllianceMembersUpdatedMessage(alliance));
    }

    public void HandleAllianceMemberUpdatedPush(AllianceMemberVO member)
    {
        if (model.Alliance is not { AllianceMemberVos: { } members } own || !members.ContainsKey(member.PlayerInfoVO.PlayerId))
            return;
        members[member.PlayerInfoVO.PlayerId] = member;
        model.AllianceMemberVOsByAllianceId?[own.AllianceId] = members;
        messageHub.Publish(new AllianceMessages.AllianceMemberUpdatedMessage(member));
    }

    public void HandleAllianceAccountPush(long allianceId, PlayerId playerId, AllianceMemberRoleDefinition role)
    {
        var alliance = FindAlliance(allianceId);
        if (alliance?.AllianceMemberVos?.GetValueOrDefault(playerId) is { } member)
            member.RoleDefinition = role;
        messageHub.Publish(new AllianceMessages.AllianceMemberRoleUpdatedMessage(alliance ?? model.Alliance));
    }

    public void HandleAlliancePlayerAddedPush(long allianceId, AllianceMemberVO member)
    {
        if (FindAlliance(allianceId) is not { } alliance)
            return;
        if (IsOwnPlayer(member.PlayerInfoVO.PlayerId))
        {
            model.IsThereANewNotification = true;
            messageHub.Publish(new AllianceMessages.AllianceMemberAddedMessage(member));
        }

        if (alliance.AllianceMemberVos is { } members)
        {
            if (IsOwn(allianceId) && !members.ContainsKey(member.PlayerInfoVO.PlayerId))
                messageHub.Publish(new AllianceMessages.AllianceMemberAddedMessage(member));
            members[member.PlayerInfoVO.PlayerId] = member;
        }
        messageHub.Publish(new AllianceMessages.AllianceMembersUpdatedMessage(alliance));
    }

    public void HandleAlliancePlayerRemovedPush(long allianceId, PlayerId playerId)
    {
        if (IsOwn(allianceId) && IsOwnPlayer(playerId))
        {
            // Handled first, as the list of members may not have arrived yet.
            OnKicked();
            return;
        }

        if (FindAlliance(allianceId) is not { AllianceMemberVos: { } members } alliance)
            return;
        members.Remove(playerId);
        messageHub.Publish(new AllianceMessages.AllianceMembersUpdatedMessage(alliance));
    }

    public void HandleAllianceApplicationPush(AllianceApplicationVO application)
    {
        model.HandleApplication(application);
        messageHub.Publish(new AllianceMessages.AllianceApplicationUpdated(application));
    }

    public void HandleAlliancePlayerNotInAlliancePush()
    {
        if (model.Alliance is not null)
            OnKicked();
    }

    void OnKicked()
    {
        model.ClearAlliance();
        model.HasBeenKickedFromAlliance = true;
        messageHub.Publish(new AllianceMessages.OwnPlayerKickedFromAlliance());
    }
}
