namespace Quorvel.Core.Tests;

public class CollectionTests
{
    [Fact]
    public void Sort_is_stable_for_every_length()
    {
        var random = new Random(7);
        for (var length = 0; length < 200; length++)
        {
            var cards = Enumerable.Range(0, length).Select(age => (Rank: random.Next(1 + (length / 4)), Age: age)).ToList();
            var from = random.Next(length + 1);
            var to = random.Next(from, length + 1);
            var expected = cards[..from].Concat(cards[from..to].OrderBy(card => card.Rank)).Concat(cards[to..]).ToList();
            var sorted = cards.ToList();

            InPlaceStableSort<(int Rank, int Age)>.Sort(sorted, (a, b) => a.Rank - b.Rank, from, to);
            Assert.Equal(expected, sorted);

            InPlaceStableSort<(int Rank, int Age)>.Sort(cards, (a, b) => a.Rank - b.Rank);
            Assert.Equal(cards.OrderBy(card => card.Rank).ThenBy(card => card.Age), cards);
        }
    }

    [Fact]
    public void Searches_return_the_first_match_or_explain_their_failure()
    {
        List<int> one = [7], two = [1, 2];
        Assert.Equal((7, 7, 7), (one.Single(), one.First(n => n > 1), one.FirstOrDefault(n => n > 1)));
        Assert.Equal((1, true, false), (two.First(n => n > 0), two.Any(n => n < 2), two.All(n => n > 1)));

        Assert.Equal("No items match the specified search criteria.", Assert.Throws<InvalidOperationException>(() => two.First(n => n > 2)).Message);
        Assert.Equal("Sequence contains more than one element", Assert.Throws<InvalidOperationException>(() => two.Single()).Message);
        Assert.Equal((0, 2, false, true), (two.FirstOrDefault(n => n > 2), two.Last(), two.Any(n => n > 2), two.All(n => n > 0)));
    }

    [Fact]
    public void PopRandom_returns_every_element_once()
    {
        var cards = Enumerable.Range(0, 10).ToList();
        var popped = new List<int>();
        while (cards.Count > 0)
            popped.Add(cards.PopRandom());

        Assert.Equal(Enumerable.Range(0, 10), popped.Order());
        Assert.Equal(0, cards.PopRandom());
    }

    [Fact]
    public void DeepCopy_keeps_the_order_of_the_keys_even_after_removals()
    {
        var map = new Dictionary<string, int> { ["a"] = 1, ["b"] = 2, ["c"] = 3 };
        map.Remove("a");
        map["d"] = 4;

        var copy = map.DeepCopy();
        Assert.Equal(map.Keys, copy.Keys);

        copy.AddRange(new Dictionary<string, int> { ["b"] = 9, ["e"] = 5 });
        Assert.Equal((2, 5), (copy["b"], copy["e"]));
        Assert.False(map.ContainsKey("e"));
    }

    [Fact]
    public void ToDeepString_puts_nested_lists_in_braces()
    {
        Assert.Equal("1.5, {2, 3}, four", new object[] { 1.5, new[] { 2, 3 }, "four" }.ToDeepString());
        Assert.Equal("", ((object[]?)null).ToDeepString());
    }

    [Fact]
    public void Fixed_pools_keep_their_initial_size_and_dynamic_ones_create_nothing()
    {
        var made = 0;
        var fixedPool = new ObjectPoolService<string>(ObjectPoolType.FixedSize) { FactoryMethod = () => $"{++made}" };
        Assert.True(fixedPool.Initialize(2));
        var taken = Enumerable.Range(0, 3).Select(_ => fixedPool.GetObject()!).ToArray();

        Assert.Equal(["2", "1", "3"], taken);
        Assert.Equal([true, true, false], taken.Select(fixedPool.AddObject));
        Assert.False(fixedPool.Initialize(2));
        Assert.Null(new ObjectPoolService<string>(ObjectPoolType.Dynamic).GetObject());
    }
}
