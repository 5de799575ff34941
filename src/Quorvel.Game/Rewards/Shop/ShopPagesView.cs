using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>A horizontal pager: pages as wide as the viewport follow the finger and snap to the nearest one.</summary>
public sealed class ShopPagesView : UiBehaviour, IBeginDrag, IEndDrag
{
    /// <summary>In seconds.</summary>
    const float TurnLength = 0.3f, SwipeReach = 0.4f;

    [Authored] List<ShopPageView> pages = [];
    [Authored] SceneObject tabs = null!;

    /// <summary>Replaces the tabs if there is only one page.</summary>
    [Authored] SceneObject awning = null!;
    [Authored(From = Search.Self)] ScrollView scrollView = null!;

    /// <summary>The pages with at least one offer.</summary>
    List<ShopPageView> filled = [];

    /// <summary>Kept when the shop closes or its offers change.</summary>
    ShopPageView? current;

    public bool IsEmpty => filled.Count == 0;

    protected override void OnCreated() => pages.ForEach(page => page.Tab.OnClick += _ => TurnTo(page, TurnLength));

    /// <param name="content">The groups of each page.</param>
    /// <param name="firstPage">The page to show on the first visit.</param>
    internal void Show(List<(string Id, IEnumerable<ShopOfferGroup> Groups)> content, string? firstPage)
    {
        for (int i = 0; i < pages.Count; i++)
            pages[i].Show([.. content[i].Groups]);
        filled = pages.FindAll(page => page.Owner.ActiveSelf);
        bool hasChoice = filled.Count > 1;
        scrollView.Horizontal = hasChoice;
        tabs.SetActive(hasChoice);
        awning.SetActive(!hasChoice);
        if (IsEmpty)
            return;

        // Lay out the pages first: the scroll view springs back while its content is too narrow.
        Layout.Rebuild(scrollView.Content!);
        current ??= pages.ElementAtOrDefault(content.FindIndex(page => page.Id == firstPage));
        TurnTo(filled.Find(page => page == current) ?? filled[0], seconds: 0);
    }

    void TurnTo(ShopPageView page, float seconds)
    {
        current = page;
        pages.ForEach(one => one.Tab.SetSelected(one == page));
        var row = scrollView.Content!;
        Tween.Kill(row);
        scrollView.Velocity = default;
        var target = row.AnchoredPosition with { X = -filled.IndexOf(page) * Rect.Rect.Width };
        if (seconds > 0)
            row.TweenAnchored(target, seconds).Ease(EaseKind.OutExpo).Unscaled();
        else
            row.AnchoredPosition = target;
    }

    public void OnBeginDrag(PointerEvent e) => Tween.Kill(scrollView.Content!);

    /// <summary>Takes the swipe's velocity into account, so that a short, quick swipe also turns the page.</summary>
    public void OnEndDrag(PointerEvent e)
    {
        float way = scrollView.Content!.AnchoredPosition.X + scrollView.Velocity.X * SwipeReach;
        if (!IsEmpty)
            TurnTo(filled[Math.Clamp((int)MathF.Round(-way / Rect.Rect.Width), 0, filled.Count - 1)], TurnLength);
    }
}

/// <summary>A page that lists groups of offers from top to bottom.</summary>
public sealed class ShopPageView : UiBehaviour
{
    const float RoomForCompany = 380;

    [Authored] RowList groups = null!;
    [Authored] SceneObject company = null!;
    [Authored] public TabButtonView Tab { get; private set; } = null!;

    internal void Show(IReadOnlyList<ShopOfferGroup> shown)
    {
        Owner.SetActive(shown.Count > 0);
        Tab.Owner.SetActive(shown.Count > 0);
        groups.Show<ShopOfferGroupView, ShopOfferGroup>(shown, (view, group) => view.Show(group));
        company.SetActive(Rect.Rect.Height - groups.Rect.Rect.Height > RoomForCompany);
    }
}
