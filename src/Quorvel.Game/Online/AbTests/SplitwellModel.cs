using Newtonsoft.Json;
using Quorvel.Configuration;
using Quorvel.Core;

namespace Quorvel.Online;

/// <summary>The player's group in each running A/B test, as assigned by the server.</summary>
sealed class SplitwellModel
{
    const string StoredKey = "AB_TEST_ASSIGMENTS";

    Dictionary<string, string> abTests = [];

    public IReadOnlyDictionary<string, string> GetActiveAbTests => abTests;

    public void Initialize()
    {
        try
        {
            abTests = PlayerPrefsHelper.GetDictionary<string, string>(StoredKey) ?? [];
        }
        catch (JsonException exception)
        {
            CoreLogger.Warning(LoggerGame.Game_Boot, $"The stored test groups are damaged: {exception.Message}");
            abTests = [];
        }
    }

    public void UpdateAbTests(IReadOnlyDictionary<string, string> tests)
    {
        abTests = new(tests);
        PlayerPrefsHelper.SetDictionary(StoredKey, abTests);
    }

    public bool HasGroupForTest(string testName) => abTests.ContainsKey(testName);
    public string? GetGroupForTest(string testName) => abTests.GetValueOrDefault(testName);
}
