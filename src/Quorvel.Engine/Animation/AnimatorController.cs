namespace Quorvel.Engine;

/// <summary>A state machine that chooses the clips of a figure. All figures of a kind share it.</summary>
/// <example><code>
/// &lt;AnimatorController defaultClips="@UnitCommonClips"&gt;
///   &lt;Int name="AnimationState"/&gt; &lt;Float name="ShootSpeed" value="1"/&gt;
///   &lt;State name="Idle" clip="idle"/&gt;
///   &lt;State name="Shoot" clip="shoot" speed="ShootSpeed"&gt; &lt;Go to="Idle" atEnd="true" blend="0.05"/&gt; &lt;/State&gt;
///   &lt;Any to="Shoot" when="AnimationState = 10"/&gt;
/// &lt;/AnimatorController&gt;
/// </code></example>
public sealed class AnimatorController : ConfigAsset, IAfterAuthored
{
    /// <summary>Provides the clips that the figure's own set lacks.</summary>
    [Authored] internal ClipSet? DefaultClips { get; private set; }
    [Authored, AuthoredContent] internal List<AnimatorParameter> Parameters { get; private set; } = [];

    /// <summary>The first is the initial state.</summary>
    [Authored, AuthoredContent] internal List<AnimatorState> States { get; private set; } = [];
    [Authored, AuthoredContent] internal List<AnyTransition> FromAny { get; private set; } = [];

    /// <summary>-1 if there is no such parameter.</summary>
    internal int IndexOf(int id)
    {
        for (int i = 0; i < Parameters.Count; i++)
            if (Parameters[i].Id == id) return i;
        return -1;
    }

    void IAfterAuthored.OnAuthored()
    {
        if (States.Count == 0) throw new FormatException("An animator needs at least one state.");
        foreach (var state in States)
        {
            foreach (var go in state.Transitions) go.Resolve(this);
            if (!PlainValues.TryNumber(state.speed, out state.FixedSpeed)) state.SpeedParameter = Find(state.speed);
        }
        foreach (var any in FromAny) any.Resolve(this);
    }

    internal int Find(string parameter)
    {
        int i = Parameters.FindIndex(p => p.Name == parameter);
        if (i < 0) throw new FormatException($"there is no parameter '{parameter}'{Spelling.Guess(parameter, Parameters.Select(p => p.Name))}");
        return i;
    }
}

[AuthoredType]
abstract class AnimatorParameter
{
    [Authored] internal string Name { get; private set; } = "";

    /// <summary>The initial value, which is restored whenever the object is reactivated.</summary>
    [Authored] internal float Value { get; private set; }
    internal int Id => field != 0 ? field : field = Animator.Id(Name);
}

[AuthoredType("Int")] sealed class IntParameter : AnimatorParameter;
[AuthoredType("Float")] sealed class FloatParameter : AnimatorParameter;
[AuthoredType("Bool")] sealed class BoolParameter : AnimatorParameter;

/// <summary>Stays set until a transition uses it.</summary>
[AuthoredType("Trigger")] sealed class TriggerParameter : AnimatorParameter;

[AuthoredType("State")]
public sealed class AnimatorState
{
    [Authored] internal string clip = "";

    /// <summary>A number or the name of a parameter.</summary>
    [Authored] internal string speed = "1";
    [Authored, AuthoredContent] internal List<AnimatorTransition> Transitions { get; private set; } = [];
    [Authored, AuthoredContent] internal List<AnimatorBehaviour> Behaviours { get; private set; } = [];
    internal float FixedSpeed;
    internal int SpeedParameter = -1;

    [Authored] public string Name { get; private set; } = "";

    /// <summary>Accepts the state's name with and without the prefix "Base.".</summary>
    public bool IsNamed(string name)
    {
        const string Layer = "Base.";
        return name == Name || name.StartsWith(Layer, StringComparison.Ordinal) && name.AsSpan(Layer.Length).SequenceEqual(Name);
    }
}

/// <summary>Belongs to a state and is called when a figure enters or leaves it. Each figure has its own copy.</summary>
[AuthoredType]
public abstract class AnimatorBehaviour
{
    public virtual void OnEnter(Animator animator, AnimatorState state) { }
    public virtual void OnExit(Animator animator, AnimatorState state) { }
}

[AuthoredType("Go")]
class AnimatorTransition
{
    [Authored] string to = "", when = "";

    /// <summary>Whether to wait until the clip has reached its end.</summary>
    [Authored] internal bool AtEnd { get; private set; }

    /// <summary>In seconds.</summary>
    [Authored] internal float Blend { get; private set; }
    internal int To { get; private set; }
    internal Condition[] Conditions { get; private set; } = [];

    internal void Resolve(AnimatorController controller)
    {
        To = controller.States.FindIndex(s => s.Name == to);
        if (To < 0) throw new FormatException($"there is no state '{to}'{Spelling.Guess(to, controller.States.Select(s => s.Name))}");
        var texts = when.Split(" and ", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        Conditions = Array.ConvertAll(texts, text => Condition.Parse(text, controller));
    }
}

/// <summary>A transition from every state except its target.</summary>
[AuthoredType("Any")]
sealed class AnyTransition : AnimatorTransition
{
    /// <summary>Whether it also applies in the target itself, which then starts over.</summary>
    [Authored] internal bool Restart { get; private set; }
}

enum Comparison { Equal, NotEqual, Above, Below }

/// <summary>"AnimationState = 10", "Speed above 0.5", "IsMoving", "!IsMoving", or the name of a trigger.</summary>
readonly record struct Condition(int Parameter, Comparison Comparison, float Value)
{
    /// <summary>In the order of <see cref="Engine.Comparison"/>.</summary>
    static readonly string[] signs = ["=", "!=", "above", "below"];

    internal static Condition Parse(string text, AnimatorController controller)
    {
        switch (text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case [['!', .. var name]]: return new(controller.Find(name), Comparison.Equal, 0);
            case [var name]: return new(controller.Find(name), Comparison.NotEqual, 0);
            case [var name, var sign, var number] when PlainValues.TryNumber(number, out float value):
                int comparison = Array.IndexOf(signs, sign);
                if (comparison >= 0) return new(controller.Find(name), (Comparison)comparison, value);
                break;
        }
        throw new FormatException($"'{text}' is not a condition; expected 'Name = 1' (or with '!=', 'above' or 'below'), 'Name' or '!Name'");
    }

    internal bool Holds(float[] parameters)
    {
        float now = parameters[Parameter];
        return Comparison switch
        {
            Comparison.Equal => now == Value,
            Comparison.NotEqual => now != Value,
            Comparison.Above => now > Value,
            _ => now < Value
        };
    }
}
