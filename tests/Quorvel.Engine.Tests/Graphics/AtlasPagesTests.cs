namespace Quorvel.Engine.Tests;

public class AtlasPagesTests
{
    [Fact]
    public void Places_never_overlap_and_freed_space_is_reused()
    {
        var random = new Random(7);
        var room = new PageRoom(512);
        var taken = new List<RectInt>();
        int refused = 0, given = 0;
        for (int i = 0; i < 20_000; i++)
        {
            if (taken.Count > 0 && random.Next(100) < 48)
            {
                var old = taken[random.Next(taken.Count)];
                taken.Remove(old);
                room.Return(old.X, old.Y, old.Width, old.Height);
                continue;
            }
            int w = random.Next(1, 120), h = random.Next(1, 120);
            if (room.Take(w, h) is not { } at) { refused++; continue; }
            given++;
            var place = new RectInt(at.X, at.Y, w, h);
            Assert.True(place.XMax <= 512 && place.YMax <= 512);
            Assert.DoesNotContain(taken, t => t.X < place.XMax && place.X < t.XMax && t.Y < place.YMax && place.Y < t.YMax);
            taken.Add(place);
        }
        Assert.True(given > refused * 2, $"{given} given, {refused} refused");

        foreach (var t in taken) room.Return(t.X, t.Y, t.Width, t.Height);
        Assert.NotNull(room.Take(512, 512));
    }
}
