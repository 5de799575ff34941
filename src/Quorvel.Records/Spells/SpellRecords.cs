using Quorvel.Data;

namespace Quorvel.Records;

public sealed class RecipeComponentDto : NakamaDto
{
    public TimeSpan Duration;
    public List<ResourceDto> Costs = [];
}

public sealed class CraftingStateDto : NakamaDto
{
    public string? RecipeId;
}

public sealed class StartCraftingMessage : NakamaMessage
{
    public string? RecipeId;
    public DateTime ExecutionTime;
    public long Amount;
}

public sealed class CancelCraftingMessage : NakamaMessage
{
    public DateTime ExecutionTime;
    public string? RecipeId;
    public long Amount;
}

public sealed class CollectCraftingResultMessage : NakamaMessage
{
    public DateTime ExecutionTime;
    public string? RecipeId;
}

public sealed class InstantFinishCraftingMessage : NakamaMessage
{
    public DateTime ExecutionTime;
    public long ExpectedPremiumCost;
    public string? RecipeId;
}

public sealed class SpellDefinitionDto : NakamaDto
{
    public string? Id;
    public SpellRarity Rarity;
    public int Cooldown;
    public List<GameDesignVariableDefinitionDto> Variables = [];
    public int UnlockWave;
    public bool IsBossPhaseOnly;
    public int UnlockTrophies;
    public int InitialStock;
    public RecipeComponentDto? Recipe;
}

public sealed class CurrentSpellsDto : NakamaDto
{
    public List<string> EquippedSpellsIds = [];
}

public sealed class UpdateSpellLoadoutMessage : NakamaMessage
{
    public List<string> EquippedSpellIds = [];
}
