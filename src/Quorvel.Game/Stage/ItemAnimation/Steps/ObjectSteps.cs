using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

sealed class PlaySound : AbstractAnimationStepSingleShot
{
    [Authored] AudioSource audioSource = null!;

    protected override void OnStartAnimation() => audioSource.Play();
}

/// <summary>Invokes the actions configured in the file.</summary>
sealed class PlayEngineEvent : AbstractAnimationStepSingleShot
{
    [Authored] ActionList executeOnEvent = new();

    protected override void OnStartAnimation() => executeOnEvent.Invoke();
}

/// <summary>Moves the step's object to another parent.</summary>
sealed class SetParent : AbstractAnimationStepSingleShot
{
    [Authored] ParentSettings parentSettings;
    [Authored] Transform? optionalParent;
    [Authored] bool worldPositionStays = true;

    protected override void OnStartAnimation()
    {
        var parent = ItemAnimationUtils.GetParentTransform(Transform, parentSettings, optionalParent, TargetId);
        if (parent != Transform) ItemAnimationUtils.SetParentTransform(Transform, parent, Container, worldPositionStays);
    }
}

sealed class SetVisible : AbstractAnimationStepSingleShot
{
    [Authored] bool visible;

    protected override void OnStartAnimation() => Container.Visible = visible;
}

sealed class DebugOutput : AbstractAnimationStepSingleShot
{
    [Authored] string debugMessage = "";
    [Authored] Severity severity;

    /// <summary>Suppresses the message, since verbose messages are never written.</summary>
    [Authored] bool onlyInVerbose = true;

    protected override void OnStartAnimation()
    {
        if (!onlyInVerbose) ItemAnimationServices.Logger.Log(debugMessage, Container, severity);
    }
}
