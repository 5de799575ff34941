using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Sequence = Quorvel.Engine.Sequence;

namespace Quorvel.Battle;

/// <summary>Progress towards the next choice of a power-up. When a level is reached, the bar fills up before it starts again.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder + 1)]
public sealed class ExperienceProgressBar : Component
{
    [Authored] float FullBarFillDuration = 1;
    [Authored] Slider levelProgressBar = null!;
    [Authored] Text? currentLevelText, nextLevelText;

    SimulationController? simulationController;
    IReadOnlyList<BattleExperienceLevelDefinition> levels = [];
    PlayerId playerId;
    uint previousTotalExperience;
    uint displayedLevel;
    Sequence? currentAnimation;

    public void Init(SimulationController controller, PlayerId player, IGameDefinitionDataProvider gameDefinitionDataProvider)
    {
        (simulationController, playerId) = (controller, player);
        levels = gameDefinitionDataProvider.Get<BattleExperienceLevelsDefinition>(BattleExperienceLevelsDefinition.Id).Levels;
        Restart();
    }

    public void Restart()
    {
        KillCurrentAnimation();
        previousTotalExperience = 0;
        SetNewLevel(0);
    }

    protected override void OnDisabled() => KillCurrentAnimation();

    protected override void OnUpdate(float dt)
    {
        if (simulationController is null)
            return;
        var (level, total) = simulationController.CurrentFrame.State.GetPlayerExperience(playerId);
        if (total == previousTotalExperience)
            return;
        previousTotalExperience = total;
        KillCurrentAnimation();

        var ratio = CalculateLevelProgressRatio(levels, level, total);
        var value = levelProgressBar.Value;
        if (displayedLevel < level)
        {
            currentAnimation = new Sequence()
                .Append(levelProgressBar.TweenValue(1, FullBarFillDuration * (1 - value)))
                .Call(() => SetNewLevel(level))
                .Append(levelProgressBar.TweenValue(ratio, FullBarFillDuration * ratio));
        }
        else if (ratio <= value)
        {
            if (displayedLevel != level)
                SetNewLevel(level);
            levelProgressBar.Value = ratio;
        }
        else
        {
            currentAnimation = new Sequence().Append(levelProgressBar.TweenValue(ratio, FullBarFillDuration * (ratio - value)));
        }
    }

    internal static float CalculateLevelProgressRatio(
        IReadOnlyList<BattleExperienceLevelDefinition> levels, uint level, uint totalExperience)
    {
        if (level + 1 >= levels.Count)
            return 1;
        float start = levels[(int)level].AbsoluteExperience, end = levels[(int)level + 1].AbsoluteExperience;
        return (MathF.Min(totalExperience, end) - start) / (end - start);
    }

    void SetNewLevel(uint level)
    {
        displayedLevel = level;
        levelProgressBar.Value = 0;
        // Displayed levels begin at 1.
        currentLevelText?.SetFormatted("{0}", level + 1);
        nextLevelText?.SetFormatted("{0}", level + 2);
    }

    void KillCurrentAnimation()
    {
        currentAnimation?.Kill();
        currentAnimation = null;
    }
}
