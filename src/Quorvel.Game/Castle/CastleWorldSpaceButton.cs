using System.Numerics;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Castle;

/// <summary>A tappable object in the castle. Its renderer only defines the bounds; it is hidden behind the wall.</summary>
public abstract class CastleWorldSpaceButton : Component, ICastleInputHandler
{
    [Authored] Renderer clickRenderer = null!;

    /// <summary>The part that moves when tapped.</summary>
    [Authored] Transform? touched;

    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    protected IMessageHubService MessageHub { get; private set; } = null!;

    public virtual RectF Bounds => clickRenderer.Bounds;
    public virtual int SortOrder => clickRenderer.SortingOrder;

    [Inject]
    internal void Construct(IMessageHubService messageHub) => MessageHub = messageHub;

    public abstract bool OnPressed();

    bool ICastleInputHandler.OnPressed()
    {
        if (!OnPressed())
            return false;
        audio.PlaySoundEffect(sounds.Ui_Button_Tap);
        touched?.GiveWay();
        return true;
    }

    public virtual bool OnMoved(Vector2 delta) => false;

    protected override void OnEnabled() => MessageHub.Publish(new CastleInputHandlerMessages.HandlerEnabled(this, Bounds));
    protected override void OnDisabled() => MessageHub.Publish(new CastleInputHandlerMessages.HandlerDisabled(this));
}
