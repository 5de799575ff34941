namespace Quorvel.Tutorials;

public interface ITutorialService
{
    /// <summary>The player wants none: all of them count as finished.</summary>
    bool SkipTutorial { get; set; }
}
