using System.Collections;
using System.Globalization;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rooms;
using Quorvel.Ui;

namespace Quorvel.Castle;

/// <summary>A room of the castle, with its name and lock.</summary>
public sealed class RoomView : CastleWorldSpaceButton, IMailBoxHandler
{
    const float BurstingLockScale = 1.35f, SecondsToBurst = 0.1f;

    /// <summary>Empty for a room that is not available yet.</summary>
    [Authored] string roomDefinitionId = "";

    [Authored] SceneObject? lockIndicator;

    /// <summary>The number of trophies that unlock the room.</summary>
    [Authored] Text? unlockAmountText;

    /// <summary>For rooms that are available from the start.</summary>
    [Authored] bool neverShowAsLocked;

    [Authored] ClipPlayer animationComponent = null!;
    [Authored] Clip? unlockAnimationClip, turnedVisibleAnimationClip;
    [Authored] Text roomNameText = null!;
    [Authored] Transform stageContainer = null!;
    [Authored] RoomImplementation? roomImplementation;

    [Inject] readonly CastleCamera castleCamera = null!;

    IRoomsService roomsService = null!;
    IRoomsDataProvider rooms = null!;
    IMailBoxService mailBox = null!;
    RoomDefinition? roomDefinition;
    RoomStageView? roomStageView;

    /// <summary>Whether the room still looks locked, because the player has not seen the unlock animation yet.</summary>
    bool isOpening;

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
    bool LooksLocked() => isOpening || IsLocked();

    // ------------------------------------------------------------------ appearance

    internal void SetStage(IAssetLoader assets, string stageId)
    {
        roomStageView = assets.GetAssetInstance<RoomStageView>($"{stageId}_{(roomDefinitionId == "" ? Name : roomDefinitionId)}")!;
        roomStageView.UpdateLockedStatus(LooksLocked());
        StagePictures.Show(roomStageView.Owner, stageContainer);
    }

    internal void DestroyStage(IAssetLoader assets)
    {
        StagePictures.Remove(assets, stageContainer);
        roomStageView = null;
    }

    void UpdateLockedState()
    {
        bool isLocked = LooksLocked();
        lockIndicator?.SetActive(isLocked);
        if (!neverShowAsLocked)
            roomStageView?.UpdateLockedStatus(isLocked);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        MessageHub.Subscribe<CastleMessages.CastleTurnedVisibleMessage>(_ => OnTurnedVisible(), this);
        MessageHub.Subscribe<RoomMessages.RoomUnlockedMessage>(_ => ShowNewUnlock(), this);
        UpdateLockedState();
    }

    protected override void OnDisabled()
    {
        MessageHub.UnsubscribeAll(this);
        base.OnDisabled();
    }

    void OnTurnedVisible()
    {
        if (!ShowNewUnlock() && !IsLocked())
            SpringUp();
    }

    bool ShowNewUnlock()
    {
        bool isNew = mailBox.CollectMails<RoomUnlockedMail>(this).Exists(mail => mail.RoomDefinition == roomDefinition);
        if (isNew)
            PlayUnlockAnimation();
        return isNew;
    }

    public void SpringUp()
    {
        if (turnedVisibleAnimationClip is { } clip)
            animationComponent.Play(clip.Name);
    }

    public void PlayUnlockAnimation() => StartRoutine(Open());

    /// <summary>Plays the unlock animation after the camera has reached the room.</summary>
    IEnumerator Open()
    {
        isOpening = true;
        UpdateLockedState();
        MessageHub.Publish(new CastleMessages.MoveCameraMessage(Transform, Animated: true));
        while (castleCamera.IsOnItsWay)
            yield return null;
        if (lockIndicator is not null)
        {
            yield return lockIndicator.Transform.Rattle();
            yield return lockIndicator.Transform.TweenScale(BurstingLockScale, SecondsToBurst).Ease(EaseKind.InQuad);
            lockIndicator.Transform.LocalScale = Vector3.One;
        }

        isOpening = false;
        UpdateLockedState();
        if (unlockAnimationClip is { } clip)
            animationComponent.Play(clip.Name);
    }

    // ------------------------------------------------------------------ input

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
