using Quorvel.Core;

namespace Quorvel.Data;

public interface IInventoryService
{
    /// <summary>Sets an entry to the state in a record, without sending a message.</summary>
    void UpdateEntry(InventoryEntryVO entryVO);

    /// <summary>Adds to an entry, or subtracts from it. The caller must check first whether the player has enough.</summary>
    void ModifyEntry(InventoryEntryVO entryVO, long amount);

    /// <inheritdoc cref="ModifyEntry(InventoryEntryVO, long)"/>
    void ModifyEntry(GameDesignDefinition definition, long amount);
}

public sealed class InventoryService(InventoryModel model, IMessageHubService messageHub) : IInventoryService
{
    public void UpdateEntry(InventoryEntryVO entryVO) => model.Entries[entryVO.DefinitionId!] = entryVO;

    public void ModifyEntry(InventoryEntryVO entryVO, long amount) => ModifyEntry(entryVO.Definition!, amount);

    public void ModifyEntry(GameDesignDefinition definition, long amount)
    {
        model.Entries[definition.DefinitionId] = model.Entries.TryGetValue(definition.DefinitionId, out var entry)
            ? new InventoryEntryVO(entry.Definition, entry.Traits, entry.Amount + amount)
            : new InventoryEntryVO(definition, amount: amount);
        messageHub.Publish(new InventoryMessages.InventoryUpdatedMessage(definition, amount));
    }
}

/// <summary>The entries of the inventory by ID. Only used by the inventory's own services.</summary>
public sealed class InventoryModel
{
    public Dictionary<string, InventoryEntryVO> Entries { get; } = [];
}

public static class InventoryMessages
{
    public sealed record InventoryUpdatedMessage(GameDesignDefinition Definition, long ChangeAmount) : IMessage;
}
