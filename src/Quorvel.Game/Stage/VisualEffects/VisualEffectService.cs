using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;

namespace Quorvel.VisualEffects;

public enum LoggerVisualEffects
{
    VisualEffects_General = 0,
}

/// <summary>Plays effects, and pools their instances for reuse.</summary>
public sealed class VisualEffectService(IErrorTrackingNetworkLogger errorTracking) : ILateTickable
{
    /// <summary>An instance of an effect. It is in at most one of the two lists.</summary>
    sealed class PooledVisualEffect(ComponentRef<VisualEffectView> assetReference)
    {
        public ComponentRef<VisualEffectView> AssetReference { get; } = assetReference;
        public VisualEffectDefinition Definition { get; private set; } = null!;
        public VisualEffectSpawnParameters? Parameters { get; private set; }
        public Action<VisualEffectDefinition>? OnStart { get; private set; }
        public Action<VisualEffectDefinition>? OnComplete { get; private set; }
        public bool IsStarted { get; set; }
        public bool IsLoaded { get; private set; }
        public VisualEffectView? View { get => field.Alive(); private set; }

        public void Initialize(
            VisualEffectDefinition definition, VisualEffectSpawnParameters? parameters, Action<VisualEffectDefinition>? onStart, Action<VisualEffectDefinition>? onComplete) =>
            (Definition, Parameters, OnStart, OnComplete, IsStarted) = (definition, parameters, onStart, onComplete, false);

        public void OnLoadedEffect(VisualEffectView view) => (View, IsLoaded) = (view, true);
    }

    readonly List<PooledVisualEffect> running = [], pooled = [];

    public bool EnableVisualEffects
    {
        get;
        set
        {
            field = value;
            if (!value)
                ClearAllVisualEffects();
        }
    } = true;

    public void SpawnVisualEffect(
        VisualEffectDefinition definition,
        VisualEffectSpawnParameters? parameters,
        Action<VisualEffectDefinition>? onStartCallback = null,
        Action<VisualEffectDefinition>? onCompleteCallback = null)
    {
        // A loop that is still running is not started again.
        if (!EnableVisualEffects || (definition.Loop && running.Exists(IsRunningAlready)))
            return;
        var template = definition.GetRandomVisualEffect();
        var pooledEffect = TakeFromPool(template);
        var effect = pooledEffect ?? new(template);
        effect.Initialize(definition, parameters, onStartCallback, onCompleteCallback);
        running.Add(effect);
        if (pooledEffect is null)
            Load(effect, definition);

        bool IsRunningAlready(PooledVisualEffect other) =>
            other.Definition == definition && other.Parameters?.Trigger == parameters?.Trigger && (!other.IsStarted || other.View is { IsLooping: true });
    }

    PooledVisualEffect? TakeFromPool(ComponentRef<VisualEffectView> template)
    {
        // Some effects were destroyed together with their parent.
        pooled.RemoveAll(effect => effect is { IsLoaded: true, View: null });
        int place = pooled.FindLastIndex(effect => ReferenceEquals(effect.AssetReference.RuntimeKey, template.RuntimeKey));
        if (place < 0)
            return null;
        var found = pooled[place];
        pooled.RemoveAt(place);
        return found;
    }

    void Load(PooledVisualEffect effect, VisualEffectDefinition definition) =>
        AssetSystem.Instantiate(effect.AssetReference, parent: null).Completed += load =>
        {
            if (load.Status == AssetStatus.Succeeded && load.Result!.Get<VisualEffectView>() is { } view)
            {
                // The next LateTick starts the effect, unless it is cleared before.
                view.Owner.SetActive(false);
                effect.OnLoadedEffect(view);
                return;
            }
            // Remove it, or it would count as a running loop or be reused. This way the next request tries again.
            running.Remove(effect);
            pooled.Remove(effect);
            errorTracking.LogMessage($"Loading failed with exception: {load.Error}");
            errorTracking.LogMessage($"Referenced asset is: {effect.AssetReference.Address}");
            CoreLogger.Error(LoggerVisualEffects.VisualEffects_General, $"Could not instantiate the effect of {definition.Name}.");
        };

    // ------------------------------------------------------------------ every frame

    /// <summary>Runs after all objects that effects may follow have moved.</summary>
    public void LateTick()
    {
        if (!EnableVisualEffects)
            return;
        for (int i = running.Count - 1; i >= 0; i--)
        {
            // Callbacks at the start or end of an effect may end others.
            if (i >= running.Count)
                continue;
            var effect = running[i];
            if (!effect.IsLoaded)
                continue;
            if (effect.View is not { } view)
            {
                running.RemoveAt(i);
                continue;
            }

            if (!effect.IsStarted)
            {
                effect.IsStarted = true;
                view.Owner.SetActive(true);
                view.Restart(effect.Definition, effect.Parameters);
                effect.OnStart?.Invoke(effect.Definition);
            }
            view.Tick();
            if (view.IsFinished && running.Remove(effect))
                End(effect);
        }
    }

    // ------------------------------------------------------------------ ending

    public void StopVisualEffect(ComponentRef<VisualEffectView> assetReference) => Stop(effect => ReferenceEquals(effect.AssetReference, assetReference));
    public void StopVisualEffect(VisualEffectTrigger trigger) => Stop(effect => effect.Parameters?.Trigger == trigger);
    public void StopVisualEffect(VisualEffectTrigger trigger, VisualEffectDefinition definition) =>
        Stop(effect => effect.Parameters?.Trigger == trigger && effect.Definition == definition);
    public void StopAllVisualEffects() => Stop(_ => true);

    /// <summary>Stopped effects stay until their duration has passed. Loops that have not started yet never do.</summary>
    void Stop(Predicate<PooledVisualEffect> which)
    {
        Clear(effect => effect is { IsStarted: false, Definition.Loop: true } && which(effect));
        for (int i = running.Count - 1; i >= 0; i--)
        {
            if (which(running[i]))
                running[i].View?.Stop();
        }
    }

    public void ClearVisualEffect(ComponentRef<VisualEffectView> assetReference) => Clear(effect => ReferenceEquals(effect.AssetReference, assetReference));
    public void ClearVisualEffect(VisualEffectTrigger trigger) => Clear(effect => effect.Parameters?.Trigger == trigger);
    public void ClearAllVisualEffects() => Clear(_ => true);

    void Clear(Predicate<PooledVisualEffect> which)
    {
        foreach (var effect in running.FindAll(which))
        {
            if (!running.Remove(effect))
                continue;
            effect.View?.Stop();
            End(effect);
        }
    }

    void End(PooledVisualEffect effect)
    {
        if (effect.View is { } view)
        {
            view.Clear();
            view.Owner.SetActive(false);
        }
        pooled.Add(effect);
        if (effect.IsStarted)
            effect.OnComplete?.Invoke(effect.Definition);
    }

    /// <summary>Removes the effects that are destroyed together with the trigger's object.</summary>
    public void DestroyVisualEffect(VisualEffectTrigger trigger)
    {
        // Effects become children of the object only when they start, so the others can be reused.
        Clear(effect => !effect.IsStarted && HangsThere(effect));
        running.RemoveAll(HangsThere);
        pooled.RemoveAll(effect => effect.IsStarted && HangsThere(effect));

        bool HangsThere(PooledVisualEffect effect) => effect.Parameters?.Trigger == trigger && effect.Definition.Reparent;
    }
}
