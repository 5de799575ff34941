using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The allowed length of one type of text. Values below 1 mean no limit.</summary>
public sealed class TextValidationConfigurationDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public int MinLength { get; set; }
    public int MaxLength { get; set; }
}

public enum TextValidationTypeConstants
{
    AllianceName = 0,
    AllianceDescription = 1,
    RequestMessage = 2,
    ChatMessage = 3,
    BroadcastChatMessage = 4,
}

public enum TextValidationError
{
    NoError = 0,
    IsOccupied = 1,
    IsBlacklisted = 2,
}

public sealed record TextValidationsRequestVO(List<TextValidationElementRequestVO> ValidationElements);

public sealed record TextValidationElementRequestVO(TextValidationTypeConstants TextValidationType, string Text);

public sealed record TextValidationsResponseVO(List<TextValidationElementResponseVO> ValidationElements);

public sealed record TextValidationElementResponseVO(TextValidationTypeConstants TextValidationType, string SanitizedText, TextValidationError Error);

public static class TextValidationMessages
{
    public sealed record TextsValidated(TextValidationsResponseVO TextValidationsResponse) : IMessage;
}
