using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Icons and backgrounds of slot buffs.</summary>
public sealed class ModifierIconDefinitions : ConfigAsset
{
    [AuthoredType]
    sealed class ModifierIconDefinition
    {
        [Authored] internal ModifierTag Modifier;
        [Authored] internal Sprite Icon = null!;
        [Authored] internal Sprite Background = null!;
    }

    [Authored] List<ModifierIconDefinition> definitions = [];

    public Sprite? GetIcon(ModifierTag modifier) => Find(modifier, "icon")?.Icon;
    public Sprite? GetBackground(ModifierTag modifier) => Find(modifier, "background")?.Background;

    ModifierIconDefinition? Find(ModifierTag modifier, string what)
    {
        var found = definitions.Find(definition => definition.Modifier == modifier);
        if (found is null)
            CoreLogger.Warning(LoggerGame.Game_Ui, $"Can't find {what} for {modifier}");
        return found;
    }
}
