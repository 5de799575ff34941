using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>Provides hints for the player to read while the game starts.</summary>
public sealed class UILoadingHintService(IMessageHubService messageHub) : IInitializable, IDisposable
{
    const uint HashStart = 5381, HashFactor = 33;

    /// <summary>The start enters several states per second, and a hint that changed with each could not be read.</summary>
    const double SecondsToRead = 4;

    static readonly string[] loadingHintKeys =
        [LocaKeys.Base.Hints.Units, LocaKeys.Base.Hints.Merge, LocaKeys.Base.Hints.Castle, LocaKeys.Base.Hints.Pests, LocaKeys.Base.Hints.Cards];

    string hint = "";
    double shownSince = double.NegativeInfinity;

    public void Initialize() => messageHub.Subscribe<EnteringStateMessage>(OnStateEntered, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnStateEntered(EnteringStateMessage message)
    {
        if (Time.UnscaledNow - shownSince >= SecondsToRead)
            (hint, shownSince) = (GetRandomLoadingHintText(), Time.UnscaledNow);
        messageHub.Publish(new UpdateLoadingHintMessage(hint, GetDJBHash(message.StateName)));
    }

    static string GetRandomLoadingHintText() => Loca.GetText(loadingHintKeys[Rnd.Range(0, loadingHintKeys.Length)]);

    /// <summary>A hash that is short enough to be read out on the phone.</summary>
    public static string GetDJBHash(string text)
    {
        uint hash = HashStart;
        foreach (char letter in text)
            hash = unchecked(hash * HashFactor) ^ letter;
        return Convert.ToHexString(BitConverter.GetBytes(hash));
    }
}
