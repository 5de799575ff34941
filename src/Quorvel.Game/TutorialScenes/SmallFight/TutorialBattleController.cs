using System.Collections;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>Initialises the board before any unit is placed on it.</summary>
public sealed class TutorialBattleInitializer : Component
{
    [Authored] readonly BoardPositions boardPositions = null!;

    protected override void OnCreated() => boardPositions.Initialize();
}

/// <summary>Updates the intro's small fight. It only looks like a battle: it runs on frame time, without the simulation, and is controlled by the steps of its scene.</summary>
public sealed class TutorialBattleController : Component
{
    [Authored] readonly List<UnitAsset> unitAssets = [];
    [Authored] readonly List<MonsterAsset> monsterAssets = [];

    /// <summary>The labels of all other assets that appear.</summary>
    [Authored] readonly List<string> additionalAssets = [];
    [Authored] readonly TutorialUnitPresenter unitPresenter = null!;
    [Authored] readonly TutorialMonsterPresenter monsterPresenter = null!;
    [Authored] readonly TutorialProjectilePresenter projectilePresenter = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    float battleTime;
    bool isPaused;

    protected override void OnStart()
    {
        messageHubService.Subscribe<BattleMessages.PauseBattleMessage>(message => PauseBattle(message.IsPaused), this);
        // A reload leaves the fight visible for a while, but its assets and services are already gone.
        messageHubService.Subscribe<ApplicationMessages.OnReload>(_ => PauseBattle(true), this);
        StartRoutine(Init());
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);

    IEnumerator Init()
    {
        yield return monsterPresenter.Init(monsterAssets);
        yield return unitPresenter.Init(unitAssets);
        yield return projectilePresenter.Init();
        yield return assetLoader.LoadAssetsByLabels<SceneObject>(additionalAssets);
    }

    public void PauseBattle(bool paused)
    {
        isPaused = paused;
        unitPresenter.PauseEntities(paused);
        monsterPresenter.PauseEntities(paused);
        projectilePresenter.PauseEntities(paused);
    }

    protected override void OnUpdate(float dt)
    {
        if (isPaused)
            return;
        battleTime += dt;
        unitPresenter.UpdatePresenter(battleTime);
        monsterPresenter.UpdatePresenter(battleTime);
        projectilePresenter.UpdatePresenter(battleTime);
    }
}

/// <summary>Provides the fight's components to the steps of its scene.</summary>
sealed class TutorialBattleInstaller : InstallerComponent
{
    [Authored] readonly TutorialBattleController tutorialBattleController = null!;
    [Authored] readonly TutorialMonsterPresenter tutorialMonsterPresenter = null!;
    [Authored] readonly TutorialUnitPresenter tutorialUnitPresenter = null!;
    [Authored] readonly TutorialProjectilePresenter tutorialProjectilePresenter = null!;

    public override void InstallBindings(Binder b)
    {
        b.Bind<TutorialBattleController>().FromInstance(tutorialBattleController);
        b.Bind<TutorialMonsterPresenter>().FromInstance(tutorialMonsterPresenter);
        b.Bind<TutorialUnitPresenter>().FromInstance(tutorialUnitPresenter);
        b.Bind<TutorialProjectilePresenter>().FromInstance(tutorialProjectilePresenter);
    }
}
