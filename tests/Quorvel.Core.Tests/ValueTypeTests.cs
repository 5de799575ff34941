using System.Numerics;
using Newtonsoft.Json;

namespace Quorvel.Core.Tests;

public class ValueTypeTests
{
    [Fact]
    public void IntVector2_divides_towards_zero_rounds_to_even_and_clamps_in_place()
    {
        var vector = new IntVector2(5, -5);
        vector.Clamp(IntVector2.Zero, new IntVector2(3, 3));

        Assert.Equal(new IntVector2(3, 0), vector);
        Assert.Equal(new IntVector2(3, -1), new IntVector2(7, -3) / 2);
        Assert.Equal(new IntVector2(2, -2), IntVector2.RoundToInt(new Vector2(2.5f, -2.5f)));
        Assert.Equal("(2, -2)", new IntVector2(2, -2).ToString());
        Assert.Equal(new IntVector2(2, -2), IntVector2.Parse("2,-2"));
        Assert.Contains("2", Assert.Throws<IndexOutOfRangeException>(() => vector[2]).Message);
    }

    [Fact]
    public void Locking_a_slot_does_not_break_its_use_as_a_dictionary_key()
    {
        var slot = new UnitPosition(0, IntVector2.One, false);
        var units = new Dictionary<UnitPosition, string> { [slot] = "archer" };

        slot.SetLockedByTutorial(true);

        Assert.Equal("archer", units[slot]);
        Assert.False(units.ContainsKey(new UnitPosition(0, IntVector2.One, false)));
    }

    [Fact]
    public void Slots_are_only_equal_with_the_same_grid_and_position()
    {
        UnitPosition[] slots = [new(0, new(1, 1), false), new(0, new(1, 2), false), new(0, new(2, 1), false), new(1, new(1, 1), false)];
        foreach (var slot in slots)
            Assert.Single(slots, other => other.Equals(slot));
    }

    [Fact]
    public void Node_ids_survive_serialisation()
    {
        var id = new DefinitionId(41).CreateNext();

        Assert.Equal("{\"value\":42}", JsonConvert.SerializeObject(id));
        Assert.Equal(id, JsonConvert.DeserializeObject<DefinitionId>("{\"value\":42}"));
    }
}
