using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Moves things to and fro for ever, each a little later than the one before: clouds drift, flags wave, fires breathe.</summary>
public sealed class Sway : Component
{
    /// <summary>Of a round, from one thing to the next: no two of them ever meet.</summary>
    const float StepBetween = 0.38f;

    [Authored] List<Transform> targets = [];

    /// <summary>Seconds for once to and fro.</summary>
    [Authored] float seconds = 3;

    // How far, to either side of where they stand.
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
