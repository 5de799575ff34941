using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>
/// Registers the tile of the player's first spell under a key. Players who crafted before the tutorial may not have the spell that it teaches.
/// </summary>
sealed class NameOwnedSpellStep : DirectTutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialKey;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly ISpellDataProvider spells = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute()
    {
        var owned = definitions.GetAll<SpellDefinition>().MaxBy(spell => spells.GetAvailableAmount(spell) > 0)!;
        if (registry.GetUiElement($"Spells.{owned.DefinitionId}") is { } tile)
            registry.AddUiElement(tutorialKey, "", tile);
    }

    protected override void OnDisabled()
    {
        if (tutorialKey != "")
            registry.RemoveUiElement(tutorialKey, "");
    }
}
