namespace Quorvel.Engine.Tests;

public sealed class ParticleTests
{
    [Theory]
    [InlineData(5), InlineData(40)]
    public void Bursts_respect_MaxParticles_and_a_finished_system_is_destroyed(int most)
    {
        using var game = HeadlessHost.Start();
        var sparks = new SceneObject("Sparks").Add<ParticleSystem>();
        (sparks.MaxParticles, sparks.StartLifetime, sparks.Duration) = (most, 0.5f, 0.2f);
        sparks.Bursts = [new() { Count = 100 }];
        game.Frame();
        Assert.Equal(most, sparks.ParticleCount);
        game.Step(1);
        Assert.False(sparks.IsAlive());
    }

    [Fact]
    public void A_pause_does_not_make_a_stopped_system_emit_again()
    {
        using var game = HeadlessHost.Start();
        var smoke = new SceneObject("Smoke").Add<ParticleSystem>();
        (smoke.Loop, smoke.Rate, smoke.StartLifetime) = (true, 100, 0.5f);
        game.Step(0.5f);
        smoke.Stop();
        smoke.Pause();
        game.Step(1);
        Assert.True(smoke.IsAlive());
        smoke.Play();
        game.Step(1);
        Assert.False(smoke.IsAlive());
    }
}
