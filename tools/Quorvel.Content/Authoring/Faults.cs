namespace Quorvel.Content;

/// <summary>Faults for authors to fix. Each line names the file and the entry, and says what to do.</summary>
sealed class Faults
{
    // The same fault may be found in several places.
    readonly OrderedDictionary<string, object?> all = [];

    public IReadOnlyCollection<string> All => all.Keys;

    public void Add(string file, string entry, string whatToDo) =>
        all.TryAdd($"{(file.Contains('/') ? "" : "content/")}{file}: {entry}: {whatToDo}", null);
}

/// <summary>An entry of an authored file, for reporting its faults.</summary>
readonly record struct Place(Faults Faults, string File, string Entry)
{
    public Place In(string part) => this with { Entry = $"{Entry}.{part}" };

    public void Fault(string whatToDo) => Faults.Add(File, Entry, whatToDo);

    public void Expect(bool holds, string whatToDo)
    {
        if (!holds)
            Fault(whatToDo);
    }

    /// <summary>Checks a number if its name says that it is an interval or a duration. With an interval of 0, the battle hangs.</summary>
    public void CheckTime(string name, float seconds)
    {
        if (!name.EndsWith("interval", StringComparison.OrdinalIgnoreCase) && !name.EndsWith("duration", StringComparison.OrdinalIgnoreCase))
            return;
        Expect(seconds > 0, $"{name} must be above 0.");
        ExpectSeconds(name, seconds);
    }

    /// <summary>Finds durations in the wrong unit, such as milliseconds.</summary>
    public void ExpectSeconds(string name, float seconds, float max = 60) =>
        Expect(seconds <= max, $"{name} is {seconds} seconds; the maximum is {max}.");
}
