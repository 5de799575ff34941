using System.Collections;
using System.Globalization;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The battles against the pests as a list, until the map is drawn.</summary>
sealed class BattleMenu : UiPresenter
{
    const int Levels = PveLadderDataProvider.NumberOfLevels;

    /// <summary>In the order of the tabs, and as the files of their battles are called.</summary>
    static readonly (string Label, string FileName)[] difficulties =
    [
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyNormal, ""),
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyHard, "Hard"),
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyInsane, "Insane"),
    ];

    [Authored] List<TabButtonView> tabs = [];
    [Authored] ScrollView list = null!;
    [Authored] SceneObject rowTemplate = null!;
    [Authored] DefaultButton backButton = null!;

    readonly List<BattleMenuRow> rows = [];
    int shownDifficulty;
    bool isLeaving;

    [Inject] readonly Container container = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IAssetLoader assets = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly BattleInitService battles = null!;
    [Inject] readonly LoadingFailureAlert failureAlert = null!;

    /// <summary>The first battle that the player has not won yet; the last one when he has won all.</summary>
    int NextStep => Math.Min((int)(pveLadder.GetCurrentProgress() / pveLadder.GetTokensPerWin()) + 1, difficulties.Length * Levels);

    protected override void OnLoaded()
    {
        for (int level = Levels; level > 0; level--)
        {
            int own = level;
            var row = container.Instantiate<BattleMenuRow>(rowTemplate, list.Content);
            row.Owner.SetActive(true);
            row.Clicked = () => EnterLevel(shownDifficulty * Levels + own);
            rows.Insert(0, row);
        }

        for (int i = 0; i < tabs.Count; i++)
        {
            int difficulty = i;
            tabs[i].SetData(Loca.GetText(difficulties[i].Label), null, "");
            tabs[i].OnClick += _ => ShowDifficulty(difficulty);
        }

        backButton.OnClick.Add(Close);
    }

    public override void SetInitialData(IUiData? data)
    {
        for (int i = 0; i < tabs.Count; i++)
            tabs[i].SetSelectable(i <= pveLadder.GetCurrentDifficulty());
        ShowDifficulty(pveLadder.GetCurrentDifficulty());
    }

    void ShowDifficulty(int difficulty)
    {
        if (difficulty > pveLadder.GetCurrentDifficulty())
        {
            Say(LocaKeys.Features.MapStagePreviewPopup.DifficultyLocked);
            return;
        }

        shownDifficulty = difficulty;
        for (int i = 0; i < tabs.Count; i++)
            tabs[i].SetSelected(i == difficulty);
        var steps = pveLadder.GetLadderSteps();
        for (int i = 0; i < rows.Count; i++)
        {
            int step = difficulty * Levels + i + 1;
            rows[i].Show(i + 1, steps[step].Rewards, IsWon(step), step == NextStep);
        }

        Layout.Rebuild(list.Content!);
        // What comes next stands in the middle.
        float room = list.Content!.Rect.Height - list.Viewport!.Rect.Height;
        float wanted = rows[(NextStep - 1) % Levels].Rect.AnchoredPosition.Y + list.Content.Rect.Height - list.Viewport.Rect.Height / 2;
        list.NormalizedPosition = new(0, difficulty == (NextStep - 1) / Levels ? Math.Clamp(wanted / room, 0, 1) : 0);
    }

    bool IsWon(int step) => pveLadder.GetLadderSteps()[step].IsCompletedStep(pveLadder.GetCurrentProgress());

    void EnterLevel(int step)
    {
        if (step > NextStep)
        {
            Say(LocaKeys.Features.MapStagePreviewPopup.LevelLocked);
            return;
        }

        string file = string.Create(
            CultureInfo.InvariantCulture, $"PvELevel{(step - 1) % Levels + 1:00}{difficulties[(step - 1) / Levels].FileName}MatchConfig");
        StartRoutine(Enter(file, config =>
        {
            config.PvELevel = step;
            config.Difficulty = pveLadder.GetCurrentDifficulty();
            config.IsReplay = IsWon(step);
        }));
    }

    IEnumerator Enter(string file, Action<MatchConfig> prepare)
    {
        // One battle at a time, however fast the fingers are.
        if (isLeaving)
            yield break;
        isLeaving = true;
        var loading = StartRoutine(Load(file, prepare));
        yield return loading;
        if (loading.Error is not null)
            failureAlert.Show(file);
    }

    IEnumerator Load(string file, Action<MatchConfig> prepare)
    {
        var reference = new AssetRef<MatchConfig>(file);
        yield return assets.LoadAssetReference<MatchConfig>(reference);
        var config = assets.GetAsset<MatchConfig>(reference);
        config.LoaderHandle = reference;
        prepare(config);
        battles.EnterBattle(config);
    }

    void Say(string key) => messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(key));
}
