using System.Numerics;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>Visualises gains as icons that fly from their origin to the counters of the top bar.</summary>
public sealed class FlyingResourceContainerPresenter : UiPresenter
{
    const string Template = "FlyingResourceForUi";

    /// <summary>The icons of a gain start one after the other, because all at once they would cover each other.</summary>
    const float SecondsBetween = 0.03f, SecondsForAll = 1.2f;

    FlyingResourceModel model = null!;
    IMessageHubService messageHub = null!;
    IItemAnimationObjectPool objectPool = null!;
    IconFactory iconFactory = null!;
    UiRoot uiRoot = null!;
    AudioAssetCatalogue audioAssetCatalogue = null!;
    IAudioService audioService = null!;

    [Inject]
    internal void Construct(
        FlyingResourceModel flyingResourceModel, IMessageHubService messageHubService, IItemAnimationObjectPool pool, IconFactory icons,
        UiRoot root, AudioAssetCatalogue sounds, IAudioService audio)
    {
        (model, messageHub, objectPool, iconFactory) = (flyingResourceModel, messageHubService, pool, icons);
        (uiRoot, audioAssetCatalogue, audioService) = (root, sounds, audio);
    }

    protected override void OnOpened() => messageHub.Subscribe<FlyingResourceMessages.ShowFlyingResource>(OnShowFlyingResource, this);
    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    void OnShowFlyingResource(FlyingResourceMessages.ShowFlyingResource message)
    {
        var origin = message.Origin.GetPosition(uiRoot);
        var icon = GetIcon(message.Definition);
        var icons = FlyingResourceModel.Split(message.Amount).ToList();
        float between = MathF.Min(SecondsBetween, SecondsForAll / icons.Sum(group => group.Count)), wait = 0;
        foreach (var (count, worth) in icons)
            for (int i = 0; i < count; i++, wait += between)
                Spawn(message, icon, origin, message.ResourceValue * worth, wait);
    }

    Sprite? GetIcon(GameDesignDefinition definition)
    {
        switch (definition)
        {
            case ResourceDefinition resource: return iconFactory.GetResourceIcon(resource);
            case SpellDefinition spell: return iconFactory.GetSpellIcon(spell);
            default:
                CoreLogger.ErrorFormat(LoggerGame.Game_Ui, this, "Unknown type {0} for flying resource icon", definition);
                return null;
        }
    }

    void Spawn(FlyingResourceMessages.ShowFlyingResource message, Sprite? icon, Vector3 origin, int value, float wait)
    {
        if (objectPool.Get(Template, Transform) is not { } item) return;
        string id = message.Definition.DefinitionId;
        item.Get<Image>()!.Sprite = icon;
        item.TargetId = message.TargetId;
        item.OptionalAmount = value;
        item.Animation.GetFirst<Pause>()!.Duration = wait;
        item.Transform.Position = origin;
        item.OnFinishFn = (_, _) => OnArrived(item, id, value, message.OnFinished);
        model.ChangeActiveFlyingResourceAmount(id, value);
        item.Play(Synchronization.Next);
    }

    void OnArrived(AbstractItemAnimationContainer item, string id, int value, Action<string, bool>? onFinished)
    {
        model.ChangeActiveFlyingResourceAmount(id, -value);
        bool arrived = !item.IsTargetLost;
        if (arrived) audioService.PlaySoundEffect(id == ResourceIds.Gold ? audioAssetCatalogue.Resource_GoldFlyOff : audioAssetCatalogue.Resource_OtherFlyOff);
        onFinished?.Invoke(id, arrived);
    }
}

static class FlyingResourceOrigins
{
    /// <summary>Maps a position seen by the origin's camera to the same point on the screen for the UI camera. Without a camera, it already is a UI position.</summary>
    internal static Vector3 GetPosition(this FlyingResourceOrigin origin, UiRoot uiRoot) => origin.Camera is Camera camera
        ? ItemAnimationUtils.TransferWorldCoordinates(
            origin.Position, camera, uiRoot.UiCamera, ItemAnimationUtils.CameraDistance(origin.Position, camera))
        : origin.Position;
}
