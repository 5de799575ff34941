namespace Quorvel.Data.Tests;

public class RequirementTests
{
    readonly PlayerWorld world = new();
    readonly RequirementDataProvider requirements;

    public RequirementTests() => requirements = new RequirementDataProvider(new Lazy<IReadOnlyList<IRequirementChecker>>(() =>
    [
        new OrRequirementChecker(requirements!),
        new ResourceRequirementChecker(world.Resources),
        new ResourceCapNotReachedRequirementChecker(world.Resources, world.Limits),
    ]));

    [Theory]
    [InlineData(99, true)]
    [InlineData(100, false)]
    public void A_capped_resource_is_full_at_its_cap(long owned, bool isOpen)
    {
        world.Define("gold", new CappingTrait(0, 100));
        world.Own("gold", owned);
        Assert.Equal(isOpen, requirements.Check(new ResourceCapNotReachedRequirement { Id = "gold" }));
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    [InlineData(10, true)]
    [InlineData(11, false)]
    public void A_resource_is_within_its_limit_at_both_bounds(long owned, bool isOpen)
    {
        var limit = world.Definitions.GetOrCreate<DynamicLimitDefinition>("LimitTradingTokens");
        limit.InitialMax = 10;
        world.Define("tokens", new DynamicLimitTrait(limit));
        world.Own("tokens", owned);
        Assert.Equal(isOpen, requirements.Check(new ResourceCapNotReachedRequirement { Id = "tokens" }));
    }

    [Fact]
    public void Unmet_requirements_are_listed_and_one_alternative_is_enough()
    {
        using var log = new LogRecorder();
        world.Define("gold");
        world.Own("gold", 100);
        var rich = new ResourceRequirement { Id = "gold", Amount = 100 };
        var richer = new ResourceRequirement { Id = "gold", Amount = 101 };
        var either = new OrRequirement { Requirements = [richer, rich] };
        var neither = new OrRequirement { Requirements = [] };

        Assert.Equal([richer, neither], requirements.Check<Requirement>([rich, richer, either, neither, new OrRequirement()]));
        Assert.Equal([richer], requirements.Check<Requirement>([richer, neither], [typeof(OrRequirement)]));
        Assert.Silent(log.Lines);

        // A requirement without a checker must not unlock anything.
        Assert.False(requirements.Check(new Unknown()));
        Assert.Equal([$"Warning Requirements_Unhandled: Unhandled requirement: {typeof(Unknown)}"], log.Lines);
    }

    sealed class Unknown : Requirement;
}
