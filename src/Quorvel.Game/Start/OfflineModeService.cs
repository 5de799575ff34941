using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Garrison;
using Quorvel.Localization;
using Quorvel.Offline;
using Quorvel.Performance;
using Quorvel.Records;
using Quorvel.Rewards;
using Quorvel.SeasonPass;
using Quorvel.StatusIndicators;
using Quorvel.Ticks;
using Quorvel.TrophyEvents;
using Quorvel.Ui;
using Quorvel.Data.Tasks;
using Task = System.Threading.Tasks.Task;

namespace Quorvel.Start;

/// <summary>
/// Replaces the game server: provides the game design and a new player's belongings as the records that a server would send, then restores the
/// player's progress. Saves that progress while the game runs.
/// </summary>
sealed class OfflineModeService(
    IMessageHubService messageHub,
    ProtoHandlerService protoHandlers,
    IGameDefinitionDataProvider definitions,
    OfflineSaveFile file,
    IReadOnlyList<IOfflineSaveSection> sections,
    ISeasonPassService seasonPass,
    ITrophyEventService trophyEvent,
    IGarrisonService garrison,
    IStatusIndicatorDataProvider statusIndicators,
    LoadingFailureAlert failureAlert,
    ICheckpointService checkpoints,
    ITickProvider ticks) : IOfflineProgress, IInitializable, IDisposable
{
    const string GameDesignAsset = "Offline_GameDesignResponse";

    /// <summary>Saving on loss of focus isn't enough: a desktop window may keep it for hours.</summary>
    const float SecondsBetweenSaves = 20;

    readonly IOfflineSaveSection[] sections = [.. sections.OrderBy(section => section.Order)];

    /// <summary>The contents of the file. Each feature updates its own part, and the rest stays unchanged.</summary>
    OfflineSavegame savegame = new();

    bool loadingFinished, isSaving, wasMoreEarned, isDisposed;
    float sinceLastSave;

    /// <summary>Whether the save file has been read, or doesn't exist.</summary>
    public bool HasLoadingFinished() => loadingFinished;

    public void Initialize()
    {
        messageHub.Subscribe<RewardMessages.RewardsCollectionCompleted>(OnRewardsReceived, this);
        messageHub.Subscribe<ApplicationMessages.OnReload>(OnReload, this);
        messageHub.Subscribe<OfflineModeMessages.LoadNextQuestlineMessage>(OnLoadNextQuestline, this);
        messageHub.Subscribe<OfflineModeMessages.MarkStatusIndicatorSeenMessage>(OnMarkStatusIndicatorSeen, this);
        ticks.Subscribe(OnTick, TriggerType.OncePerSecond);
        App.FocusChanged += OnFocusChanged;
        App.QuitRequested += OnQuitRequested;
        InitializeOfflineGame().Forget();
    }

    public void Dispose()
    {
        isDisposed = true;
        ticks.Unsubscribe(OnTick, TriggerType.OncePerSecond);
        App.FocusChanged -= OnFocusChanged;
        App.QuitRequested -= OnQuitRequested;
        messageHub.UnsubscribeAll(this);
    }

    // ------------------------------------------------------------------ start

    async Task InitializeOfflineGame()
    {
        (string Name, Func<Task> Run)[] steps =
        [
            ("game design", LoadGameDesign),
            ("units and deck", InitUnitsAndDeck),
            ("season", () => Do(seasonPass.SetRandomSeason)),
            ("trophy event", () => Do(trophyEvent.InitializeOfflineMode)),
            ("arena ladder", () => InitLadder(LadderIds.Arena, currentStep: 0)),
            ("free season pass", () => InitLadder(LadderIds.SeasonPassFree, currentStep: -1)),
            ("premium season pass", () => InitLadder(LadderIds.SeasonPassPremium, currentStep: -1)),
            ("PvE ladder", () => InitLadder(LadderIds.Pve, currentStep: 0)),
            ("questline", () => InitQuestline(index: 1)),
            ("garrison", () => Do(garrison.StartProduction)),
            ("training room", () => Handle(new RoomDto { DefinitionId = "room_trainingRoom", Level = 1 })),
            ("status indicators", InitIndicators),
            ("save file", ReadOfflineSave),
        ];
        foreach (var (name, run) in steps)
        {
            try
            {
                await run();
            }
            catch (Exception) when (isDisposed)
            {
            }
            catch (Exception exception)
            {
                CoreLogger.Error(LoggerGame.Game_Boot, $"The offline start failed at the step '{name}': {exception}");
                failureAlert.Show(name);
                return;
            }
            if (isDisposed)
                return;
        }
    }

    async Task LoadGameDesign()
    {
        var asset = AssetSystem.Load<TextAsset>(GameDesignAsset);
        while (!asset.IsDone)
            await MainThread.NextFrame();
        if (asset.Result is not { } text)
            throw new InvalidDataException("Failed to load offline GameDesignReponse data.", asset.Error);

        var response = JsonConvert.DeserializeObject<GameDesignResponse>(text.Text, DataMapper.JsonSettings);
        AssetSystem.Release(asset);
        checkpoints.Checkpoint("GameDesignDataReceived");
        await Handle(response ?? throw new InvalidDataException($"{GameDesignAsset} is empty."));
    }

    async Task InitUnitsAndDeck()
    {
        var deck = new DeckDto();
        foreach (var unit in definitions.GetAll<UnitDefinition>().Where(unit => unit.IsInitialUnit).ToList())
        {
            await Handle(new UnitDto { DefinitionId = unit.DefinitionId, Level = 1 });
            deck.Slots.Add(unit.DefinitionId);
        }
        await Handle(deck);
    }

    Task InitLadder(string ladderId, int currentStep) => Handle(new LadderProgressDto
    {
        LadderId = ladderId,
        CurrentClaimedStepId = FormattableString.Invariant($"{ladderId}_step_{currentStep}"),
    });

    Task InitQuestline(int index)
    {
        var definition = definitions.Get<QuestlineDefinition>(FormattableString.Invariant($"career_quest_stage_{index}"));
        var now = Time.UtcNow;
        var questline = new QuestlineDto
        {
            DefinitionId = definition.DefinitionId,
            State = QuestlineState.Accepted,
            LastUpdated = now,
            AcceptedAt = now,
        };
        foreach (var task in definition.Tasks)
        {
            var state = questline.Progress.Count == 0 ? TaskState.Active : TaskState.Locked;
            questline.Progress.Add(task.Task.Id, new TaskProgressEntryDto { State = state });
        }
        return Handle(new QuestlinesDto { Questlines = [questline] });
    }

    void OnLoadNextQuestline(OfflineModeMessages.LoadNextQuestlineMessage message) => InitQuestline(message.Index).Forget();

    Task InitIndicators() => Handle(new StatusIndicatorsDto
    {
        Indicators = [.. Enum.GetValues<IndicatorContext>().Select(context => new StatusIndicatorDto { Context = context, Id = "" })],
    });

    /// <summary>Removes what the player has seen from the indicator. Everything else stays new.</summary>
    void OnMarkStatusIndicatorSeen(OfflineModeMessages.MarkStatusIndicatorSeenMessage message)
    {
        List<string> left = [.. (statusIndicators.GetIndicator(message.IndicatorContext)?.Parameters ?? []).Except(message.Parameters)];
        Handle(new StatusIndicatorsDto
        {
            Indicators = [new StatusIndicatorDto { Context = message.IndicatorContext, Id = "", Updates = left.Count, Parameters = left }],
        }).Forget();
    }

    static Task Do(Action action)
    {
        action();
        return Task.CompletedTask;
    }

    Task Handle(NakamaMessage record) => protoHandlers.Handle(record, isSocketPush: false, warnIfNotHandled: true);

    // ------------------------------------------------------------------ save file

    async Task ReadOfflineSave()
    {
        loadingFinished = false;
        if (await file.Read() is { } read && !isDisposed)
        {
            savegame = read;
            var restoration = new SaveRestoration();
            foreach (var section in sections)
                restoration.Try(() => section.Restore(read, restoration));
            if (!restoration.IsComplete)
                file.KeepCopy();
        }
        loadingFinished = true;
        // The first run takes 10 ms, which goes unnoticed here, but not in a battle.
        GatherAll();
        if (file.KeptAside is { } aside)
            messageHub.Publish(new AlertMessages.ShowAlertMessage(
                Loca.GetText(LocaKeys.Base.Alerts.ProgressDamagedTitle), Loca.GetText(LocaKeys.Base.Alerts.ProgressDamagedText, [Path.GetFileName(aside)]),
                Loca.GetText(LocaKeys.Base.Generic.Ok), ButtonAction: null, ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));
    }

    public async Task SaveOfflineProgress()
    {
        CoreLogger.Log(LoggerGame.Game_Boot, "Now saving offline progress");
        isSaving = true;
        wasMoreEarned = false;
        sinceLastSave = 0;
        try
        {
            GatherAll();
            await file.Write(savegame);
            CoreLogger.Log(LoggerGame.Game_Boot, "Offline progress saved successfully");
        }
        catch (Exception exception)
        {
            CoreLogger.Error(LoggerGame.Game_Boot, $"Failed to save offline progress: {exception}");
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.Alerts.ProgressNotSaved));
        }
        isSaving = false;
        if (wasMoreEarned)
            TrySave();
    }

    void GatherAll()
    {
        foreach (var section in sections)
        {
            try
            {
                section.Gather(savegame);
            }
            catch (Exception exception)
            {
                // The feature keeps its previously saved data.
                CoreLogger.Error(LoggerGame.Game_Boot, $"Failed to save offline progress: {section.Order}: {exception}");
            }
        }
    }

    public void DeleteProgress()
    {
        loadingFinished = false;
        file.Delete();
    }

    void OnRewardsReceived(RewardMessages.RewardsCollectionCompleted message)
    {
        // The save in progress may lack these rewards.
        wasMoreEarned = isSaving;
        TrySave();
    }

    void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            TrySave();
    }

    void OnTick(float seconds)
    {
        sinceLastSave += seconds;
        if (sinceLastSave >= SecondsBetweenSaves)
            TrySave();
    }

    void TrySave()
    {
        if (loadingFinished && !isSaving)
            SaveOfflineProgress().Forget();
    }

    /// <summary>Saves again even if a save is in progress, because that one may lack the latest changes.</summary>
    void OnQuitRequested(QuitRequest quit)
    {
        if (loadingFinished)
            quit.Defer(SaveOfflineProgress());
    }

    void OnReload(ApplicationMessages.OnReload message)
    {
        // Cheats have already changed or deleted the file.
        if (loadingFinished && message.Reason != ReloadReason.Cheat)
            SaveOfflineProgress().Forget();

        // From here on, only the next start's service may write.
        loadingFinished = false;
    }
}
