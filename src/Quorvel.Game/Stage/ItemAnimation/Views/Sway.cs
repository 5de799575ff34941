using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Lets objects swing back and forth endlessly, such as clouds, flags and fires, each a little later than the previous one.</summary>
public sealed class Sway : Component
{
    /// <summary>The phase shift between consecutive objects, as a fraction of a period. Keeps them from ever swinging in unison.</summary>
    const float StepBetween = 0.38f;

    [Authored] List<Transform> targets = [];

    /// <summary>The period, in seconds.</summary>
    [Authored] float seconds = 3;

    // Amplitudes to either side of the rest position.
    [Authored] Vector2 move;
    [Authored] float degrees;
    [Authored] Vector2 grow;

    (Vector3 Position, Vector3 Euler, Vector3 Scale)[] rest = [];
    float time;

    protected override void OnCreated() => rest = [.. targets.Select(t => (t.LocalPosition, t.LocalEuler, t.LocalScale))];

    protected override void OnUpdate(float dt)
    {
        time = (time + dt) % seconds;
        for (int i = 0; i < rest.Length; i++)
        {
            float swing = MathF.Sin((time / seconds + i * StepBetween) * MathF.Tau);
            var (position, euler, scale) = rest[i];
            if (move != default)
                targets[i].LocalPosition = position + new Vector3(move * swing, 0);
            if (degrees != 0)
                targets[i].LocalEuler = euler with { Z = euler.Z + degrees * swing };
            if (grow != default)
                targets[i].LocalScale = scale * new Vector3(Vector2.One + grow * swing, 1);
        }
    }
}
