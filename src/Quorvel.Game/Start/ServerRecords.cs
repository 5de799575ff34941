using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Localization;
using Quorvel.Records;
using static Quorvel.Localization.LocaKeys.Base;

namespace Quorvel.Start;

sealed class ChangeDisplayNameResponseProtoHandler(IMessageHubService messageHub) : BaseProtoHandler<ChangeDisplayNameResponse>
{
    protected override void Handle(ChangeDisplayNameResponse message, bool isSocketPush) => messageHub.Publish(
        new PlayerMessages.ChangeDisplayNameResponseReceived(message.IsValid, message.IsValid ? "" : GetErrorMessage(message.Errors)));

    /// <summary>The text for the first error that the player can correct.</summary>
    static string GetErrorMessage(List<PlayerNameError> errors) =>
        Loca.GetText(errors.Select(GetTextKey).FirstOrDefault(key => key is not null) ?? Generic.ErrorUnavailable);

    static string? GetTextKey(PlayerNameError error) => error switch
    {
        PlayerNameError.TooShort => Generic.ErrorTooShort,
        PlayerNameError.TooLong => Generic.ErrorTooLong,
        PlayerNameError.Whitespace => Generic.ErrorDoubleWhitespace,
        PlayerNameError.NotAllowedChars => Generic.ErrorNotAllowedChars,
        PlayerNameError.Blacklisted => Generic.ErrorBlacklisted,
        PlayerNameError.Duplicate => Generic.ErrorDuplicate,
        _ => null,
    };
}

sealed class ResendEmailConfirmationMailResponseProtoHandler(IMessageHubService messageHub)
    : BaseProtoHandler<ResendEmailConfirmationMailResponse>
{
    protected override void Handle(ResendEmailConfirmationMailResponse message, bool isSocketPush) =>
        messageHub.Publish(new PlayerMessages.ResendEmailConfirmationMailResponseReceived(message.Success));
}

sealed class TextValidationsProtoHandler(ITextValidationService texts) : BaseProtoHandler<TextValidationsResponseDto>
{
    protected override void Handle(TextValidationsResponseDto message, bool isSocketPush) =>
        texts.HandleValidationResponse(TextValidationConverterService.Convert(message));
}

sealed class LimitProtoHandler(ILimitService limits) : BaseProtoHandler<DynamicLimitsDto>
{
    protected override void Handle(DynamicLimitsDto message, bool isSocketPush) => limits.Update(LimitConverterService.Convert(message));
}

/// <summary>Handles the player's complete inventory.</summary>
sealed class InventoryProtoHandler(InventoryConverterService converter, IResourceService resources, IInventoryService inventory)
    : AsyncProtoHandler<InventoryDto>
{
    protected override Task Handle(InventoryDto message, bool isSocketPush) => converter.ForEachKnown(message.Entries, entry =>
    {
        if (entry.Definition is ResourceDefinition)
            resources.InitResource(InventoryEntryToResourceConverter.ToResourceVO(entry), entry.Traits!);
        else
            inventory.UpdateEntry(entry);
    });
}

/// <summary>
/// Handles changes to the inventory. The game has mostly applied them already, so they are only kept for comparison. Premium currency is taken over,
/// but only from responses.
/// </summary>
sealed class InventoryUpdateProtoHandler(
    InventoryConverterService converter,
    IResourceService resources,
    IResourceOutOfSyncDetectionService resourceComparison,
    InventoryOutOfSyncDetectionService inventoryComparison) : AsyncProtoHandler<InventoryUpdateDto>
{
    protected override Task Handle(InventoryUpdateDto message, bool isSocketPush) => converter.ForEachKnown(message.Entries, entry =>
    {
        if (entry.Definition is not ResourceDefinition)
        {
            inventoryComparison.AddInventoryEntryPush(entry);
            return;
        }

        if (isSocketPush)
            return;
        var resource = InventoryEntryToResourceConverter.ToResourceVO(entry);
        resourceComparison.AddResourcePush(resource);
        if (resource.DefinitionId == ResourceIds.Premium)
            resources.UpdateResource(resource);
    });
}

static class InventoryEntries
{
    const int BatchSize = 50;

    /// <summary>Skips entries with an unknown definition, which the converter has already logged.</summary>
    public static Task ForEachKnown(this InventoryConverterService converter, List<InventoryEntryDto> records, Action<InventoryEntryVO> take) =>
        AsyncHelper.ForEach<InventoryEntryDto>(records, BatchSize, record =>
        {
            var entry = converter.Convert(record);
            if (entry.Definition is not null)
                take(entry);
        });
}
