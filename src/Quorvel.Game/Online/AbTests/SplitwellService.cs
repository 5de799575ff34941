using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Online;

sealed class SplitwellService(SplitwellModel model, IMessageHubService messageHub) : ISplitwellService
{
    const string Prefix = "ab__", Separator = "__", ControlGroup = "control_group";

    public IReadOnlyDictionary<string, string> GetActiveAbTests => model.GetActiveAbTests;

    public void Initialize() => model.Initialize();

    public void UpdateAbTests(IReadOnlyDictionary<string, string> abTests)
    {
        model.UpdateAbTests(abTests);
        messageHub.Publish(new SplitwellMessages.SplitwellUpdated());
    }

    public bool IsPlayerInTestGroup(string testId)
    {
        string name = testId.Replace(Prefix, "", StringComparison.Ordinal);
        int end = name.IndexOf(Separator, StringComparison.Ordinal);
        return model.GetGroupForTest(end > 0 ? name[..end] : name) is { } group && group != ControlGroup;
    }
}

public interface ISplitwellService
{
    /// <summary>Restores the groups of the last session.</summary>
    void Initialize();

    /// <summary>Replaces all groups: tests that are missing from the new ones have ended.</summary>
    void UpdateAbTests(IReadOnlyDictionary<string, string> abTests);

    /// <param name="testId">The name of a test, either bare or as "ab__name__variant".</param>
    /// <returns>False for the control group, and for tests that don't include the player.</returns>
    bool IsPlayerInTestGroup(string testId);

    IReadOnlyDictionary<string, string> GetActiveAbTests { get; }
}

public static class SplitwellMessages
{
    public sealed record SplitwellUpdated : IMessage;
}

sealed class SplitwellResponseProtoHandler(ISplitwellService splitwell) : BaseProtoHandler<SplitwellResponse>
{
    protected override void Handle(SplitwellResponse message, bool isSocketPush) => splitwell.UpdateAbTests(message.AbTests);
}

public sealed class SplitwellInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<SplitwellModel>();
        b.Bind<SplitwellService>().ToInterfaces();
    }
}
