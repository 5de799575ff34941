using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCollectionOrderer("Quorvel.Tests.Share", "Quorvel.Game.Tests")]

namespace Quorvel.Tests;

/// <summary>
/// These tests run one after the other, which takes minutes, so several processes can share them: with QUORVEL_SHARE=2/6, every sixth class runs,
/// starting with the second.
/// </summary>
public sealed class Share : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections)
    {
        if (Environment.GetEnvironmentVariable("QUORVEL_SHARE")?.Split('/') is [var share, var shares])
            testCollections = testCollections.OrderBy(its => its.DisplayName, StringComparer.Ordinal)
                .Where((_, i) => i % int.Parse(shares) == int.Parse(share) - 1);
        return new DefaultTestCollectionOrderer().OrderTestCollections(testCollections);
    }
}
