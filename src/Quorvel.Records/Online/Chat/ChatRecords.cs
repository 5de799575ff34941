using Quorvel.Data;

namespace Quorvel.Records;

public sealed class InboxKickedDto : NakamaDto
{
    public InboxAllianceDto? Alliance;
    public PlayerInfoDto? KickedPlayer;
}

public sealed class InboxAllianceDto : NakamaDto
{
    public long AllianceId;
    public string? Name;
}

public sealed class ChatStickerDefinitionDto : NakamaDto
{
    public string? Id;
    public string? AssetId;
    public bool UnlockedByDefault;
}

public sealed class ChatStickerUnlockedPush : NakamaMessage
{
    public List<string> UnlockedDefinitionIds = [];
}

public sealed class ChatGlobalMessage : NakamaMessage
{
    public string? HeadlineLocaKey;
    public string? TextLocaKey;
}

public sealed class ChatJoinedMessage : NakamaMessage
{
    public PlayerInfoDto? Player;
}

public sealed class ChatLeftMessage : NakamaMessage
{
    public PlayerInfoDto? Player;
}

public sealed class ChatKickedMessage : NakamaMessage
{
    public PlayerInfoDto? KickingPlayer;
    public PlayerInfoDto? KickedPlayer;
}

public sealed class ChatRoleChangedMessage : NakamaMessage
{
    public PlayerInfoDto? ChangingPlayer;
    public PlayerInfoDto? ChangedPlayer;
    public string? NewRoleDefinitionId;
    public string? OldRoleDefinitionId;
}

public sealed class ChatRoleChangedBySystemMessage : NakamaMessage
{
    public PlayerInfoDto? ChangedPlayer;
    public string? NewRoleDefinitionId;
    public string? OldRoleDefinitionId;
}

public sealed class ChatSettingsChangedMessage : NakamaMessage
{
    public PlayerInfoDto? Player;
    public AllianceSettingsDto? OldSettings;
    public AllianceSettingsDto? NewSettings;
}

public sealed class ChatCreatedAllianceMessage : NakamaMessage
{
    public PlayerInfoDto? Player;
    public InboxAllianceDto? NewAlliance;
}

public sealed class ChatJoinedAllianceMessage : NakamaMessage
{
    public PlayerInfoDto? Player;
    public InboxAllianceDto? NewAlliance;
}

public sealed class ChatJoinAllianceMessage : NakamaMessage;
