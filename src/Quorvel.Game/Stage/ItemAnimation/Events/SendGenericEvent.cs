using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

sealed class SendGenericEvent : AbstractAnimationStepSingleShot
{
    [Authored] GenericEventDefinition type = new();
    [Authored] EngineObject? optionalPayloadObject;
    [Authored] int optionalPayloadInt;
    [Authored] string optionalPayloadString = "";
    [Authored] bool optionalPayloadBool;

    /// <summary>Ten coins that arrive together ring once.</summary>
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
