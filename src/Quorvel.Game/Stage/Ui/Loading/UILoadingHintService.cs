using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>Gives the player something to read at every step of the start.</summary>
public sealed class UILoadingHintService(IMessageHubService messageHub) : IInitializable, IDisposable
{
    const uint HashStart = 5381, HashFactor = 33;

    static readonly string[] loadingHintKeys = [LocaKeys.Base.Hints.Units];

    public void Initialize() => messageHub.Subscribe<EnteringStateMessage>(OnStateEntered, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnStateEntered(EnteringStateMessage message) =>
        messageHub.Publish(new UpdateLoadingHintMessage(GetRandomLoadingHintText(), GetDJBHash(message.StateName)));

    static string GetRandomLoadingHintText() => Loca.GetText(loadingHintKeys[Rnd.Range(0, loadingHintKeys.Length)]);

    /// <summary>Short enough to be read out on the phone.</summary>
    public static string GetDJBHash(string text)
    {
        uint hash = HashStart;
        foreach (char letter in text)
            hash = unchecked(hash * HashFactor) ^ letter;
        return Convert.ToHexString(BitConverter.GetBytes(hash));
    }
}
