using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

sealed class SendGenericEvent : AbstractAnimationStepSingleShot
{
    [Authored] GenericEventDefinition type = new();
    [Authored] EngineObject? optionalPayloadObject;
    [Authored] int optionalPayloadInt;
    [Authored] string optionalPayloadString = "";
    [Authored] bool optionalPayloadBool;

    /// <summary>Send the event only once for all containers with the same synchronisation id, such as one sound for ten coins.</summary>
    [Authored] bool onlyFirstInstance = true;

    public override bool UseOnlyFirstInstance => onlyFirstInstance;

    protected override void OnStartAnimation() => ItemAnimationServices.ItemAnimationMessageHub.Publish(new()
    {
        Type = type,
        PayloadObject = optionalPayloadObject,
        PayloadInt = optionalPayloadInt,
        PayloadString = optionalPayloadString,
        PayloadBool = optionalPayloadBool,
        Sender = Container
    });
}
