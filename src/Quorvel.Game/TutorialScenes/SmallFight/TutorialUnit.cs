using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.TutorialScenes;

/// <summary>A hero on its plate.</summary>
public sealed class TutorialUnit : TutorialEntity
{
    public const string Group = "units";
    const string LevelUpEffect = "vfx_level_up";
    const float NothingToLaunch = -1;

    /// <summary>The time from the start of the animation to the shot, for a unit that shoots once a second.</summary>
    static readonly float baseProjectileSpawnDelay = 8 * (float)Config.TickDuration;

    readonly UnitView unitView;
    float projectileLaunchTime = NothingToLaunch;

    public TutorialUnit(
        BoardPositions boardPositions, UnitPosition boardPosition, int mergeRank, int number, string baseTemplateName, string templateName, Transform parent)
        : base(baseTemplateName, templateName, parent)
    {
        (BoardPosition, MergeRank) = (boardPosition, mergeRank);
        EntityBase.Owner.Transform.Position = boardPositions.GetUnitWorldPosition(boardPosition);
        EntityBase.Play();
        Entity.Play();
        unitView = (UnitView)EntityView;
        unitView.ShowAsPreview(templateName, unitView.Transform.Position, mergeRank);
        TutorialSceneObject = EntityBase.Get<TutorialSceneObject>()!;
        TutorialSceneObject.UpdateRegistry(FormattableString.Invariant($"unit_{number}"), Group);
        (mergeRank == 1 ? unitView.SpawnAnimation : unitView.MergeAnimation)?.Play();
    }

    public UnitPosition BoardPosition { get; }
    public int MergeRank { get; }
    public TutorialSceneObject TutorialSceneObject { get; }
    public UnitView View => unitView;
    public TargetId TargetMonster { get; set; } = TargetId.Invalid;

    /// <summary>Seconds between two shots.</summary>
    public float ShootFrequency { get; private set; } = 1;

    /// <summary>Seconds since the last shot.</summary>
    public float ShotTime { get; set; }

    public string VisualizationName => unitView.CurrentVisualizationName;

    public void UpdateUnitShootFrequency(float seconds)
    {
        ShootFrequency = seconds;
        unitView.SetShootInterval(seconds);
    }

    public void StartShootAnimation()
    {
        Animations.Play(unitView.CurrentAnimator, Animations.UnitAnimations.Shoot);
        unitView.CurrentItemAnimationContainer?.Play();
        projectileLaunchTime = 0;
    }

    /// <returns>True when the projectile has to be launched.</returns>
    public bool UpdateProjectileLaunch(float deltaTime)
    {
        if (projectileLaunchTime < 0 || (projectileLaunchTime += deltaTime) < baseProjectileSpawnDelay * ShootFrequency)
            return false;
        projectileLaunchTime = NothingToLaunch;
        return true;
    }

    public void SwitchToVisualization(string name) => unitView.CurrentVisualizationName = name;

    public void PlayUpgradeAnimation()
    {
        Animations.Play(unitView.CurrentAnimator, Animations.UnitAnimations.ManaUpgrade);
        AddVisualEffect(LevelUpEffect, isOneShot: true);
        if (FindVisualEffect(LevelUpEffect) is { } effect)
            effect.LocalScale = new(2, 2, 1);
    }
}
