using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.MainMenu;

/// <summary>
/// Animates resources won elsewhere: trophies fly into the arena's bar, tokens into the season pass's. The mailbox keeps them while the player is on
/// another screen.
/// </summary>
sealed class FlyingGains : SubPresenter, IMailBoxHandler
{
    [Authored] ProfileMenuView profile = null!;
    [Authored] ArenaAccessButtonView arena = null!;
    [Authored] SeasonPassAccessButtonView season = null!;
    [Authored] HomeNews news = null!;

    /// <summary>Where the icons start, as nothing on this screen shows where the resources were won.</summary>
    [Authored] Transform flyingResourceStartPoint = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IMailBoxService mailBox = null!;
    [Inject] readonly IFlyingResourceDataProvider flyingResources = null!;

    public string MailBoxId => typeof(FlyingGains).FullName!;

    protected internal override void OnOpened()
    {
        messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeState, this);
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
        mailBox.RegisterMailBoxHandler<ResourceChangedMail>(this);
        ShowResourceChanges(setsBarsBack: true);
    }

    protected internal override void OnClosed() => messageHub.UnsubscribeAll(this);

    void OnChangeState(GameStateMessages.ChangeStateMessage message)
    {
        if (message.StateEvent == MainMenuStateEvents.SwitchToBattleTabStateEvent)
        {
            messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
            ShowResourceChanges(setsBarsBack: true);
        }
        else
            messageHub.Unsubscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
    }

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message) => ShowResourceChanges(setsBarsBack: false);

    /// <param name="setsBarsBack">Whether to subtract what is flying from the bars, which include it already, so that they count up as the icons land.</param>
    void ShowResourceChanges(bool setsBarsBack)
    {
        foreach (var mail in mailBox.CollectMails<ResourceChangedMail>(this))
        {
            if (mail.Resource.DefinitionId == ResourceIds.Trophies)
                Fly(mail.Resource, arena.TrophyFlyTarget.TargetId, OnFlyingTrophiesFinished);
            else if (mail.Resource.DefinitionId == ResourceIds.SeasonPassTokens)
                Fly(mail.Resource, season.TargetId, OnFlyingSeasonPassIconsFinished);
        }

        if (!setsBarsBack)
            return;
        arena.ModifyLadderProgress(-flyingResources.GetActiveFlyingResourceAmount(ResourceIds.Trophies));
        season.ModifyProgress(-flyingResources.GetActiveFlyingResourceAmount(ResourceIds.SeasonPassTokens));
    }

    void Fly(ResourceVO gain, TargetId target, Action<string, bool> onFinished) => messageHub.Publish(new FlyingResourceMessages.ShowFlyingResource(
        gain.Definition, new FlyingResourceOrigin(flyingResourceStartPoint.Position), target, ResourceValue: 1, gain.Amount, onFinished));

    void OnFlyingTrophiesFinished(string definitionId, bool arrived)
    {
        if (!arrived || flyingResources.GetActiveFlyingResourceAmount(ResourceIds.Trophies) > 0)
            return;
        news.OnTrophiesLanded();
        profile.UpdateUi();
        arena.SetupUiElements();
    }

    void OnFlyingSeasonPassIconsFinished(string definitionId, bool arrived)
    {
        if (!arrived || flyingResources.GetActiveFlyingResourceAmount(ResourceIds.SeasonPassTokens) > 0)
            return;
        season.SetView();
        news.InitiateDelayedSetup();
    }
}
