using System.Numerics;
using Quorvel.Announcements;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <param name="Configs">One per difficulty.</param>
/// <param name="Difficulty">The difficulty that the player has reached.</param>
/// <param name="IsActive">Whether this is the next battle to play.</param>
sealed record MapLevelPreviewPopupData(IReadOnlyList<MatchConfig> Configs, LadderStep LadderStep, int Difficulty, bool IsActive)
    : IUiData<MapLevelPreviewPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.MapLevelPreviewPopup;
    public static MapLevelPreviewPopupData Sample =>
        new([SampleBattle, SampleBattle, SampleBattle], new LadderStep("sample", 0, 10, [.. SampleRewards.All.Take(4)]), 0, IsActive: true);

    static MatchConfig SampleBattle => new()
    {
        PvELevel = 5,
        Waves = [new() { Monsters = [.. new[] { "monster_maggotRegular", "monster_ratFast", "monster_waspRegular", "monster_bossTribunal" }
            .Select(id => new MatchConfig.MonsterSpawn { MonsterInfo = new() { MonsterId = id, IsNewMonster = id.Contains("boss", StringComparison.Ordinal) } })] }],
    };
}

/// <summary>Shows the monsters and rewards of a battle for each of the three difficulties.</summary>
sealed class MapLevelPreviewPopupPresenter : UiPresenter<MapLevelPreviewPopupData>
{
    const int HighestDifficulty = 2, PestsInRow = 4, VisibleRows = 3;
    const float RowHeight = 196;

    /// <summary>The strongest monster rises from behind the lower edge of its window.</summary>
    const float SecondsToRise = 0.3f, RiseHeight = 150;

    /// <summary>Its authored height fits all rows that can be visible at once.</summary>
    [Authored] RectTransform page = null!;
    [Authored] Text titleText = null!;
    [Authored] Text battleName = null!;

    /// <summary>The area in which the battle takes place.</summary>
    [Authored] Image land = null!;
    [Authored] List<Sprite> lands = [];
    [Authored] AnimatedIconView strongest = null!;
    [Authored] DefaultButton playBattleButton = null!;
    [Authored] RowList monsters = null!, rewards = null!;
    [Authored] List<MapLevelDifficultySelectorItem> difficultySelector = [];
    [Authored] Text lockedInfoText = null!;
    [Authored] SceneObject allClaimedInfoText = null!;

    [Inject] readonly BattleInitService battles = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    int unlockedDifficulty, activeDifficulty;
    Vector2 strongestHome;
    float height;

    bool IsCompleted => UiData.LadderStep.IsCompletedStep(pveLadder.GetCurrentProgress());
    bool IsReplay => IsBeaten(activeDifficulty);
    bool IsLockedByDifficulty => activeDifficulty > UiData.Difficulty;

    bool IsBeaten(int difficulty) => difficulty < UiData.Difficulty || difficulty == UiData.Difficulty && IsCompleted;

    protected override void OnLoaded()
    {
        height = page.SizeDelta.Y;
        strongestHome = strongest.Owner.Rect!.AnchoredPosition;
        playBattleButton.OnDisabledButtonClicked = SayWhyNot;
        for (int i = 0; i < difficultySelector.Count; i++)
        {
            int difficulty = i;
            difficultySelector[i].OnDifficultySelected = () => ChangeDifficulty(difficulty);
            difficultySelector[i].LockedClicked = () => Say(GetReasonOfLock(difficulty));
        }
    }

    protected override void OnSetInitialData()
    {
        // A battle already won is offered at the next difficulty.
        unlockedDifficulty = Math.Min(UiData.Difficulty + (IsCompleted ? 1 : 0), HighestDifficulty);
        int level = UiData.Configs[0].PvELevel - UiData.Difficulty * PveLadderDataProvider.NumberOfLevels;
        titleText.Content = Loca.GetText(LocaKeys.Base.Generic.Level, [level]);
        battleName.Content = Loca.GetText($"{LocaKeys.Features.PVEMap.Battles.BattlesKey}.Battle{level:00}");
        land.Sprite = lands[(level - 1) / (PveLadderDataProvider.NumberOfLevels / lands.Count)];

        // Fits the difficulty with the most monsters, so that the page keeps its height when the player compares them.
        int rows = UiData.Configs.Max(config => (GetUniqueMonsterAndBossIds(config).Count + PestsInRow - 1) / PestsInRow);
        page.SizeDelta = page.SizeDelta with { Y = height - RowHeight * (VisibleRows - Math.Clamp(rows, 1, VisibleRows)) };
        ChangeDifficulty(unlockedDifficulty);
    }

    void ChangeDifficulty(int difficulty)
    {
        activeDifficulty = difficulty;
        var pests = GetUniqueMonsterAndBossIds(GetMatchConfig(difficulty));
        if (pests.Count > 0)
            ShowStrongest(pests.GetAt(pests.Count - 1).Key);
        monsters.Show<MapLevelMonsterItemView, KeyValuePair<string, bool>>([.. pests], (row, monster) => row.SetView(
            icons.GetMonsterIcon(monster.Key), monster.Key, Loca.GetMonsterName(monster.Key, 0), OnMonsterSelected, isNew: monster.Value && !IsReplay));
        rewards.Show<MapLevelRewardItemView, IReward>(IsReplay ? [] : GetStep(difficulty).Rewards, (row, reward) => row.SetView(reward, IsRewardUnitNew(reward)));
        for (int i = 0; i < difficultySelector.Count; i++)
            difficultySelector[i].SetState(
                isSelected: i == difficulty, isCompleted: IsBeaten(i), isLocked: i > UiData.Difficulty, canBeChosen: i <= unlockedDifficulty);
        playBattleButton.SetInteractable(UiData.IsActive || IsReplay, desaturateOnDisable: true);
        lockedInfoText.Owner.SetActive(IsLockedByDifficulty);
        if (IsLockedByDifficulty)
            lockedInfoText.Content = GetReasonOfLock(difficulty);
        allClaimedInfoText.SetActive(IsReplay);
        AppearInTurn.Play(monsters.Transform);
        AppearInTurn.Play(rewards.Transform);
    }

    void ShowStrongest(string monsterId)
    {
        strongest.LoadAndPlayMonster(monsterId, Animations.MonsterAnimations.Idle);
        var place = strongest.Owner.Rect!;
        Tween.Kill(place);
        place.TweenAnchored(strongestHome, SecondsToRise).From(strongestHome - new Vector2(0, RiseHeight)).Ease(EaseKind.OutBack).Unscaled();
    }

    /// <summary>Each difficulty has its own rewards, even while it is locked.</summary>
    LadderStep GetStep(int difficulty) => difficulty == UiData.Difficulty
        ? UiData.LadderStep
        : pveLadder.GetLadderSteps()[UiData.Configs[0].PvELevel + (difficulty - UiData.Difficulty) * PveLadderDataProvider.NumberOfLevels];

    MatchConfig GetMatchConfig(int difficulty)
    {
        if (difficulty < UiData.Configs.Count)
            return UiData.Configs[difficulty];
        CoreLogger.Error(LoggerGame.Game_Definitions, $"No match config configured for step {UiData.LadderStep.Id} difficulty {difficulty}");
        return UiData.Configs[^1];
    }

    /// <summary>The ids in order of appearance, and whether the player meets the monster for the first time.</summary>
    internal static OrderedDictionary<string, bool> GetUniqueMonsterAndBossIds(MatchConfig config)
    {
        OrderedDictionary<string, bool> found = [];
        for (int wave = 0; wave < config.Waves.Length; wave++)
        {
            foreach (var spawn in config.Waves[wave].Monsters ?? [])
                Add(spawn.MonsterInfo, "MonsterId", wave);
            foreach (var boss in config.Waves[wave].PossibleBosses ?? [])
                Add(boss, "BossId", wave);
        }

        return found;

        void Add(MatchConfig.MonsterInfo monster, string what, int wave)
        {
            if (string.IsNullOrEmpty(monster.MonsterId))
                CoreLogger.Error(LoggerGame.Game_Definitions, $"There is an empty {what} in wave {wave}");
            else
                found.TryAdd(monster.MonsterId, monster.IsNewMonster);
        }
    }

    bool IsRewardUnitNew(IReward reward) =>
        reward is ResourceReward { Resource.ResourceType: ResourceDefinition.UnitCardType } card && !units.HasUnit(card.Resource.DefinitionId);

    void OnMonsterSelected(string monsterId) => ui.Open(new MonsterInfoPopupData(monsterId));

    void SayWhyNot() => Say(IsLockedByDifficulty ? GetReasonOfLock(activeDifficulty) : Loca.GetText(LocaKeys.Features.MapStagePreviewPopup.LevelLocked));

    static string GetReasonOfLock(int difficulty) =>
        Loca.GetText(LocaKeys.Features.MapStagePreviewPopup.DifficultyLocked, [Difficulties.GetName(difficulty - 1)]);

    void Say(string text) => messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(text, IsLocaId: false));

    [AuthoredAction]
    public void PlayBattle()
    {
        var config = GetMatchConfig(activeDifficulty);
        config.IsReplay = IsReplay;
        battles.EnterBattle(config);
    }
}

/// <summary>The button of one difficulty.</summary>
sealed class MapLevelDifficultySelectorItem : Component
{
    const float SecondsToSettle = 0.25f, HopScale = 1.3f;

    [Authored] SceneObject activeView = null!, inactiveView = null!, completedIcon = null!, lockedIcon = null!;
    [Authored] DefaultButton selectButton = null!;
    [Authored] Transform pepper = null!;

    public Action? OnDifficultySelected { get; set; }
    public Action? LockedClicked { set => selectButton.OnDisabledButtonClicked = value; }

    [AuthoredAction]
    public void SwitchDifficulty()
    {
        Tween.Kill(pepper, complete: true);
        pepper.TweenScale(1, SecondsToSettle).From(new Vector3(HopScale)).Ease(EaseKind.OutBack).Unscaled();
        OnDifficultySelected?.Invoke();
    }

    public void SetState(bool isSelected, bool isCompleted, bool isLocked, bool canBeChosen)
    {
        selectButton.Interactable = canBeChosen;
        activeView.SetActive(isSelected);
        inactiveView.SetActive(!isSelected);
        completedIcon.SetActive(isCompleted);
        lockedIcon.SetActive(isLocked);
    }
}

/// <summary>One of the monsters in a battle.</summary>
sealed class MapLevelMonsterItemView : Component
{
    [Authored] Image icon = null!;
    [Authored] Text nameText = null!;
    [Authored] SceneObject newTagIcon = null!;

    string monsterId = "";
    Action<string>? clicked;

    [AuthoredAction] public void ShowInfo() => clicked?.Invoke(monsterId);

    public void SetView(Sprite? sprite, string definitionId, string name, Action<string> onButtonClicked, bool isNew)
    {
        icon.Sprite = sprite;
        nameText.Content = name;
        (monsterId, clicked) = (definitionId, onButtonClicked);
        newTagIcon.SetActive(isNew);
    }
}
