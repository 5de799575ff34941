using System.Globalization;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rooms;
using Quorvel.Ui;

namespace Quorvel.Castle;

/// <summary>One room of the castle, with its name and its lock.</summary>
public sealed class RoomView : CastleWorldSpaceButton, IMailBoxHandler
{
    /// <summary>Empty for a room that is still to come.</summary>
    [Authored] string roomDefinitionId = "";

    [Authored] SceneObject? lockIndicator;

    /// <summary>Beside the lock: how many trophies open it.</summary>
    [Authored] Text? unlockAmountText;

    /// <summary>For rooms that no trophies open, because they are open from the first day.</summary>
    [Authored] bool neverShowAsLocked;

    [Authored] ClipPlayer animationComponent = null!;
    [Authored] Clip? unlockAnimationClip, turnedVisibleAnimationClip;
    [Authored] Text roomNameText = null!;
    [Authored] Transform stageContainer = null!;
    [Authored] RoomImplementation? roomImplementation;

    IRoomsService roomsService = null!;
    IRoomsDataProvider rooms = null!;
    IMailBoxService mailBox = null!;
    RoomDefinition? roomDefinition;
    RoomStageView? roomStageView;

    public string MailBoxId => roomDefinitionId;

    [Inject]
    internal void Inject(IGameDefinitionDataProvider definitions, IRoomsService service, IRoomsDataProvider dataProvider, IMailBoxService mails)
    {
        (roomsService, rooms, mailBox) = (service, dataProvider, mails);
        if (roomDefinitionId == "")
            return;
        mailBox.RegisterMailBoxHandler<RoomUnlockedMail>(this);
        roomDefinition = definitions.Get<RoomDefinition>(roomDefinitionId);
        roomNameText.Content = roomDefinition.GetLocalizedName();
        if (unlockAmountText is not null)
            unlockAmountText.Content = GetUnlockAmount();
    }

    public bool IsLocked() => !neverShowAsLocked && (roomDefinition is null || !rooms.IsRoomUnlocked(roomDefinition));

    // ------------------------------------------------------------------ look

    internal void SetStage(IAssetLoader assets, string stageId)
    {
        roomStageView = assets.GetAssetInstance<RoomStageView>($"{stageId}_{(roomDefinitionId == "" ? Name : roomDefinitionId)}")!;
        roomStageView.UpdateLockedStatus(IsLocked());
        StagePictures.Show(roomStageView.Owner, stageContainer);
    }

    internal void DestroyStage(IAssetLoader assets)
    {
        StagePictures.Remove(assets, stageContainer);
        roomStageView = null;
    }

    void UpdateLockedState()
    {
        bool isLocked = IsLocked();
        lockIndicator?.SetActive(isLocked);
        if (!neverShowAsLocked)
            roomStageView?.UpdateLockedStatus(isLocked);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        MessageHub.Subscribe<CastleMessages.CastleTurnedVisibleMessage>(_ => OnTurnedVisible(), this);
        UpdateLockedState();
    }

    protected override void OnDisabled()
    {
        MessageHub.UnsubscribeAll(this);
        base.OnDisabled();
    }

    void OnTurnedVisible()
    {
        int unlocks = mailBox.CollectMails<RoomUnlockedMail>(this).Count(mail => mail.RoomDefinition == roomDefinition);
        for (int i = 0; i < unlocks; i++)
            PlayUnlockAnimation();
        if (unlocks == 0 && !IsLocked())
            SpringUp();
    }

    public void SpringUp()
    {
        if (turnedVisibleAnimationClip is { } clip)
            animationComponent.Play(clip.Name);
    }

    public void PlayUnlockAnimation()
    {
        UpdateLockedState();
        MessageHub.Publish(new CastleMessages.MoveCameraMessage(Transform, Animated: true));
        if (unlockAnimationClip is { } clip)
            animationComponent.Play(clip.Name);
    }

    // ------------------------------------------------------------------ touch

    public override bool OnPressed()
    {
        bool isLocked = IsLocked();
        if (isLocked || roomImplementation is null)
            SayWhyLocked();
        return roomImplementation is not null && roomImplementation.OnRoomInteraction(isLocked);
    }

    void SayWhyLocked()
    {
        lockIndicator?.Transform.Rattle();
        string text = roomDefinition is null
            ? Loca.GetText(LocaKeys.Base.Generic.ComingSoon)
            : Loca.GetText(LocaKeys.Features.Rooms.unlock_condition, [GetUnlockAmount()]);
        MessageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(text, IsLocaId: false));
    }

    string GetUnlockAmount() =>
        roomDefinition?.GetRoomLevel(roomsService.InitialRoomLevel)?.RequiredTrophyAmount.ToString(CultureInfo.CurrentCulture) ?? "";
}
