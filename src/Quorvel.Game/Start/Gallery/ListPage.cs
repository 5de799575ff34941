using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Shows a list with ten thousand rows.</summary>
sealed class ListPage : Component
{
    const int Rows = 10_000;

    [Authored] DynamicCulledListLayouter list = null!;

    protected override void OnStart() => list.Show<CookRow, int>([.. Enumerable.Range(1, Rows)], (row, rank) => row.Show(rank, (Rows - rank) * 3));
}

sealed class CookRow : Component
{
    [Authored] Text rank = null!, cook = null!, points = null!;

    public void Show(int place, int score)
    {
        rank.SetFormatted("{0}", place);
        cook.SetFormatted("Cook {0}", place * 7919 % 1000);
        points.SetFormatted("{0}", score);
    }
}
