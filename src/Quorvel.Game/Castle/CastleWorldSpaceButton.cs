using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>Something in the castle that answers a tap. The renderer only says where: it lies behind the wall.</summary>
public abstract class CastleWorldSpaceButton : Component, ICastleInputHandler
{
    [Authored] Renderer clickRenderer = null!;

    protected IMessageHubService MessageHub { get; private set; } = null!;

    public virtual RectF Bounds => clickRenderer.Bounds;
    public virtual int SortOrder => clickRenderer.SortingOrder;

    [Inject]
    internal void Construct(IMessageHubService messageHub) => MessageHub = messageHub;

    public abstract bool OnPressed();
    public virtual bool OnMoved(Vector2 delta) => false;

    protected override void OnEnabled() => MessageHub.Publish(new CastleInputHandlerMessages.HandlerEnabled(this, Bounds));
    protected override void OnDisabled() => MessageHub.Publish(new CastleInputHandlerMessages.HandlerDisabled(this));
}
