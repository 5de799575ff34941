using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Online;

public static class AllianceMessages
{
    /// <param name="PreviousAllianceVO">The player's alliance before this update, if any.</param>
    public sealed record AllianceUpdatedMessage(AllianceVO CurrentAllianceVO, AllianceVO? PreviousAllianceVO) : IMessage;

    public sealed record AllianceMembersUpdatedMessage(AllianceVO Alliance) : IMessage;

    public sealed record OwnPlayerKickedFromAlliance : IMessage;

    public sealed record AllianceMemberRoleUpdatedMessage(AllianceVO? Alliance) : IMessage;

    public sealed record AllianceMemberAddedMessage(AllianceMemberVO AddedMemberVO) : IMessage;

    public sealed record AllianceMemberUpdatedMessage(AllianceMemberVO AddedMemberVO) : IMessage;

    public sealed record AllianceSearchMessage(List<AllianceWithLeaderVO> Alliances) : IMessage;

    public sealed record AllianceApplicationUpdated(AllianceApplicationVO AllianceApplicationVO) : IMessage;
}
