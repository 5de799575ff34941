using System.Globalization;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class BattleObjectiveView : Component
{
    static readonly TaskIcon
        SurviveSecondsIcon = ("icon_clock_simple", SpriteCategories.Shared),
        SellUnitsIcon = ("icon_sell_unit", SpriteCategories.Shared),
        MergeUnitsIcon = ("icon_merge", SpriteCategories.Shared),
        SpawnUnitsIcon = ("icon_unit_cards", SpriteCategories.Shared);

    [Authored] BattleObjectiveStateView incompleteState = null!, completeState = null!;

    SimulationController simulationController = null!;
    BattleObjective? objective;
    PlayerId playerId;
    int previousAmount = -1;

    internal readonly record struct ViewData(string Name, TaskIcon Icon)
    {
        public static implicit operator ViewData((string Name, TaskIcon Icon) data) => new(data.Name, data.Icon);
    }

    public void Init(SimulationController controller, ISpriteProvider spriteProvider, BattleObjective battleObjective, PlayerId player)
    {
        (simulationController, objective, playerId, previousAmount) = (controller, battleObjective, player, -1);
        var data = GetObjectiveViewData(battleObjective);
        var icon = spriteProvider.GetSprite(data.Icon.SpriteId, data.Icon.Category);
        incompleteState.Init(data.Name, icon);
        completeState.Init(data.Name, icon);
    }

    protected override void OnUpdate(float dt)
    {
        if (objective is null)
            return;
        var current = Math.Min(simulationController.GetObjectiveProgress(objective, playerId), objective.RequiredAmount);
        if (current == previousAmount)
            return;
        previousAmount = current;
        var isComplete = current >= objective.RequiredAmount;
        incompleteState.Owner.SetActive(!isComplete);
        completeState.Owner.SetActive(isComplete);
        (isComplete ? completeState : incompleteState).SetValues(current, objective.RequiredAmount);
    }

    internal static ViewData GetObjectiveViewData(BattleObjective objective) => objective switch
    {
        KillMonstersObjective { MonsterId.Length: > 0 } kill => (Text("KillMonsters"), TaskIcon.MonsterIcon(kill.MonsterId)),
        KillMonstersObjective { MonsterCategory: not MonsterCategory.Invalid } kill =>
            (Text("KillMonsters"), TaskIcon.MonsterCategoryIcon(kill.MonsterCategory)),
        KillMonstersObjective => (Text("KillMonsters"), TaskIcon.AnyMonsterIcon),
        SurviveSecondsObjective => (Text("Survive"), SurviveSecondsIcon),
        SpawnUnitObjective { UnitId.Length: > 0 } spawn => (Text("SpawnUnits"), TaskIcon.UnitIcon(spawn.UnitId)),
        SpawnUnitObjective => (Text("SpawnUnits"), SpawnUnitsIcon),
        MergeUnitsObjective => (Text("MergeUnits"), MergeUnitsIcon),
        SellUnitsObjective => (Text("SellUnits"), SellUnitsIcon),
        _ => (string.Create(CultureInfo.CurrentCulture, $"{objective.GetType().Name}:{objective.RequiredAmount}"),
            ("icon_monster_enemy_wave", SpriteCategories.Shared)),
    };

    static string Text(string key) => Loca.GetText($"{LocaKeys.Features.Battle.Objectives.ObjectivesKey}.{key}");
}

public sealed class BattleObjectiveStateView : Component
{
    [Authored] Text nameLabel = null!, progressLabel = null!;
    [Authored] Image icon = null!;
    [Authored] ClipPlayer? updateAnimation;

    public void Init(string objectiveName, Sprite? objectiveIcon) => (nameLabel.Content, icon.Sprite) = (objectiveName, objectiveIcon);

    public void SetValues(int current, int total)
    {
        // Two numbers of three digits are too wide for one line. Longer ones are rare, and the text shrinks to fit.
        progressLabel.SetFormatted(total is >= 100 and <= 999 ? "{0}\n/{1}" : "{0}/{1}", current, total);
        updateAnimation?.Play();
    }
}

/// <summary>The mana gained by an objective, rising from its row.</summary>
public sealed class BattleObjectiveManaGainEffect : Component
{
    [Authored] ItemAnimationContainer animation = null!;
    [Authored] Text text = null!;

    public void Play(Vector3 sourcePosition, int number, Action<BattleObjectiveManaGainEffect> onAnimationFinished)
    {
        text.Content = NumberLocalization.ToAddedValue(number);
        animation.Transform.Position = sourcePosition;
        animation.OnFinishFn = (_, _) => onAnimationFinished(this);
        animation.Play();
    }
}
