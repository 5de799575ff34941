using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Animates values of an effect along curves: some at its start, some during its loop, some shortly before its end.</summary>
public sealed class VisualEffectMeshAnimHelper : Component
{
    public enum State { Start = 0, Loop = 1, End = 2 }

    [Authored] bool autoStart;
    [Authored] List<CurveMapping> startCurves = [], loopCurves = [], endCurves = [];
    [Authored] float duration = 1;

    State state;
    float outAnimDuration, loopProgress;
    bool isInitialized;

    CurveMapping[] AllCurves => [.. startCurves, .. loopCurves, .. endCurves];

    /// <summary>Subscribes here, because an effect already starts in the frame in which it is created, before <see cref="OnStart"/>.</summary>
    protected override void OnCreated()
    {
        if (Get<VisualEffectView>() is not { } view)
            return;
        view.VisualEffectStarted.Add(OnVisualEffectStarted);
        view.VisualEffectEnded.Add(_ => Cleanup());
    }

    protected override void OnStart()
    {
        if (autoStart && !isInitialized)
            Initialize();
    }

    public void Initialize()
    {
        foreach (var mapping in AllCurves)
            mapping.SetInitialState();
        outAnimDuration = endCurves.Count == 0 ? 0 : endCurves.Max(mapping => mapping.MaxCurveLength);
        isInitialized = true;
    }

    void OnVisualEffectStarted(VisualEffectStartEventArgs args)
    {
        Initialize();
        (loopProgress, state, duration) = (0, State.Start, args.Definition.Duration);
    }

    protected override void OnUpdate(float dt)
    {
        if (!isInitialized)
            return;
        switch (state)
        {
            case State.Start when !UpdateCurves(startCurves, dt):
                state = State.Loop;
                break;
            case State.Loop:
                UpdateCurves(loopCurves, dt);
                loopProgress += dt;
                if (loopProgress > duration - outAnimDuration)
                    state = State.End;
                break;
            case State.End:
                UpdateCurves(endCurves, dt);
                break;
        }
    }

    /// <returns>Whether any of them is still playing.</returns>
    static bool UpdateCurves(List<CurveMapping> mappings, float dt)
    {
        bool goesOn = false;
        foreach (var mapping in mappings)
        {
            if (!mapping.IsPlaying)
                continue;
            mapping.UpdateCurve(dt);
            goesOn |= mapping.IsPlaying;
        }
        return goesOn;
    }

    void Cleanup()
    {
        // The effect was cleared before it started, so there is no initial state to restore.
        if (!isInitialized)
            return;
        foreach (var mapping in AllCurves)
            mapping.ResetObject();
    }

    /// <summary>Makes the curves relative to the current state of their objects.</summary>
    [AuthoredAction]
    public void CopyBaseValues()
    {
        foreach (var mapping in AllCurves)
            mapping.CopyBaseValues();
    }
}

public enum CurveUsage { ShaderParameter = 0, ShaderVector = 1, Scale = 2, GlobalShaderParameter = 3, GlobalShaderKeyword = 4 }

/// <summary>A value and the curves that animate it, one for each component.</summary>
public sealed class CurveMapping
{
    const float Over = -1;

    /// <summary>If null, only global shader values can be animated.</summary>
    [Authored] public SceneObject? AnimatedObject;
    [Authored] public bool Loop;
    [Authored] public float Speed = 1;

    /// <summary>The name of the material property or global shader value.</summary>
    [Authored] public string ParameterName = "";
    [Authored] public CurveUsage CurveUsage;
    [Authored] public List<Curve> Curves = [];

    /// <summary>The values that the curves are multiplied with.</summary>
    [Authored] public List<float> BaseValues = [];

    Material? material, initialMaterial;
    Vector4 initialValues;
    float maxLength;

    /// <summary>The time on the curves in seconds. Negative when they have ended.</summary>
    public float Progress { get; private set; }
    public bool IsPlaying => Progress >= 0;
    public float MaxCurveLength => maxLength / Speed;

    public void SetInitialState()
    {
        maxLength = Curves.Count == 0 ? 0 : Curves.Max(curve => curve.LastTime);
        if (AnimatedObject?.Get<Renderer>() is { } renderer)
            (initialMaterial, material) = (renderer.SharedMaterial, renderer.Material);
        initialValues = CurveUsage switch
        {
            CurveUsage.ShaderParameter or CurveUsage.ShaderVector when material is not null => material.GetVector(ParameterName),
            CurveUsage.Scale when AnimatedObject is not null => new(AnimatedObject.Transform.LocalScale, 0),
            _ => default,
        };
    }

    /// <summary>Makes the curves relative to the current state of the object. Those of global shader values stay as they are.</summary>
    public void CopyBaseValues()
    {
        Vector4? current = CurveUsage switch
        {
            CurveUsage.ShaderParameter or CurveUsage.ShaderVector => AnimatedObject?.Get<Renderer>()?.SharedMaterial?.GetVector(ParameterName),
            CurveUsage.Scale when AnimatedObject is not null => new(AnimatedObject.Transform.LocalScale, 0),
            _ => null,
        };
        if (current is { } values)
            BaseValues = [values.X, values.Y, values.Z, values.W];
    }

    public void UpdateCurve(float deltaTime)
    {
        Progress += Speed * deltaTime;
        if (Loop && Progress > maxLength)
            Progress -= maxLength;
        Write(new(Evaluate(0), Evaluate(1), Evaluate(2), Evaluate(3)));
        if (!Loop && Progress > maxLength)
            Progress = Over;
    }

    float Evaluate(int part) => part < Curves.Count ? Curves[part].Evaluate(Progress) * (part < BaseValues.Count ? BaseValues[part] : 1) : 0;

    void Write(Vector4 value)
    {
        switch (CurveUsage)
        {
            case CurveUsage.ShaderParameter when AnimatedObject is not null:
                material?.SetFloat(Material.Id(ParameterName), value.X);
                break;
            case CurveUsage.ShaderVector when AnimatedObject is not null:
                material?.SetVector(Material.Id(ParameterName), value);
                break;
            case CurveUsage.Scale when AnimatedObject is not null:
                AnimatedObject.Transform.LocalScale = new(value.X, value.Y, value.Z);
                break;
            case CurveUsage.GlobalShaderParameter when AnimatedObject is null:
                Shaders.SetGlobalFloat(ParameterName, value.X);
                break;
            case CurveUsage.GlobalShaderKeyword when AnimatedObject is null:
                Shaders.EnableKeyword(ParameterName);
                break;
        }
    }

    public void ResetObject()
    {
        Progress = 0;
        if (CurveUsage == CurveUsage.GlobalShaderKeyword && AnimatedObject is null)
            Shaders.DisableKeyword(ParameterName);
        else
            Write(initialValues);
        if (AnimatedObject?.Get<Renderer>() is { } renderer)
            renderer.SharedMaterial = initialMaterial;
    }
}
