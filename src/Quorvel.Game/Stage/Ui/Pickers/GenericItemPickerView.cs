using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

/// <param name="TotalResource">The whole price.</param>
/// <param name="PaidResource">The part of the price that is paid already.</param>
public sealed record ResourceItemPickerData(ResourceVO PlayerOwnedResource, ResourceVO PaidResource, ResourceVO TotalResource);

/// <summary>Appears beside something that is paid in instalments, and lets the player choose how much to pay now.</summary>
public class GenericItemPickerView : UiBehaviour
{
    public enum LayoutPreference
    {
        Vertical = 0,
        Horizontal = 1,
    }

    /// <summary>The side of the picker with the tip that points at the item.</summary>
    public enum TipPosition
    {
        Left = 0,
        Right = 1,
        Top = 2,
        Bottom = 3,
    }

    const long LowerBound = 0;

    [Authored] Text? header;
    [Authored] DefaultButton increaseButton = null!;
    [Authored] DefaultButton decreaseButton = null!;
    [Authored] DefaultButton investButton = null!;
    [Authored] ResourceView resourceView = null!;
    [Authored] ResourceView? conversionResourceView;
    [Authored] GenericItemPickerConfiguration configuration = null!;
    [Authored] RectTransform tip = null!;
    [Authored] LayoutPreference layoutPreference;

    [Inject] readonly IMessageHubService messageHub = null!;

    Action<ResourceVO, ResourceView?>? resourceConversionFunction;
    Action<ResourceVO>? onInvest;
    long playerOwnedAmount, upperBound, currentStepSize;
    ResourceVO resourceToPay;

    public ResourceDefinition ResourceDefinition => resourceToPay.Definition;

    public void UpdateResourceAndPosition(
        ResourceItemPickerData data, RectTransform payItemPosition, Action<ResourceVO>? onInvestButtonClicked,
        Action<ResourceVO, ResourceView?>? conversionFunction = null)
    {
        (resourceConversionFunction, onInvest) = (conversionFunction, onInvestButtonClicked);
        UpdateResourceAmounts(data.PlayerOwnedResource, data.PaidResource, data.TotalResource);
        header?.Content = data.PaidResource.Definition.GetLocalizedName(0);
        Owner.SetActive(true);
        Layout.Rebuild(Rect);
        UpdatePosition(payItemPosition);
        messageHub.Publish(new UiMessages.GenericItemPickerOpened());
    }

    public static bool IsInvestButtonActive(long resourceToPay, long maxAffordableAmount) => resourceToPay > 0 && maxAffordableAmount >= resourceToPay;

    [AuthoredAction] public void IncreaseAmount() => SetAmount(resourceToPay.Amount + currentStepSize);
    [AuthoredAction] public void DecreaseAmount() => SetAmount(resourceToPay.Amount - currentStepSize);

    [AuthoredAction]
    public void Invest()
    {
        onInvest?.Invoke(resourceToPay);
        Owner.SetActive(false);
    }

    [AuthoredAction]
    public virtual void DisableSelf()
    {
        Owner.SetActive(false);
        resourceConversionFunction = null;
        playerOwnedAmount = upperBound = currentStepSize = 0;
    }

    protected virtual void PostResourceCalculationCallback(ResourceVO currentResourceToPay, DefaultButton invest) { }

    /// <param name="leftToPayAmount">For derived classes that prevent the player from paying too much.</param>
    protected virtual long GetUpperBound(long maxAffordableAmount, long leftToPayAmount) => Math.Abs(maxAffordableAmount);

    void UpdateResourceAmounts(ResourceVO owned, ResourceVO paid, ResourceVO total)
    {
        resourceToPay = owned;
        playerOwnedAmount = owned.Amount;
        upperBound = GetUpperBound(playerOwnedAmount, Math.Abs(total.Amount) - Math.Abs(paid.Amount));
        var increment = configuration.GetIncrementForResourceType(paid.Definition.DefinitionId, paid.Definition.ResourceType);
        currentStepSize = increment < 1 ? Math.Max(1, (int)MathF.Round(increment * total.Amount)) : (int)MathF.Round(increment);
        SetAmount(playerOwnedAmount);
    }

    void SetAmount(long wanted)
    {
        var amount = CalculateNewAmount(resourceToPay.Amount, wanted, playerOwnedAmount);
        resourceToPay = new(resourceToPay.Definition, amount);
        investButton.SetInteractable(IsInvestButtonActive(amount, playerOwnedAmount), desaturateOnDisable: true);
        decreaseButton.Owner.SetActive(amount > LowerBound);
        increaseButton.Owner.SetActive(amount < upperBound);
        resourceView.SetResource(resourceToPay);
        PostResourceCalculationCallback(resourceToPay, investButton);
        resourceConversionFunction?.Invoke(resourceToPay, conversionResourceView);
    }

    /// <summary>Rounds to whole steps, but also stops at the owned amount.</summary>
    long CalculateNewAmount(long current, long wanted, long owned)
    {
        if ((wanted > owned && current < owned) || (wanted < owned && current > owned))
            wanted = owned;
        else if (wanted != owned && wanted < upperBound && wanted % currentStepSize != 0)
        {
            var steps = (float)wanted / currentStepSize;
            wanted = (long)(wanted > owned ? MathF.Floor(steps) : MathF.Ceiling(steps)) * currentStepSize;
        }

        return Math.Min(Math.Max(wanted, LowerBound), upperBound);
    }

    void UpdatePosition(RectTransform target)
    {
        var parentCanvas = Find<Canvas>(Search.Parents)!.RootCanvas.Owner.Rect!;
        RectF canvas = parentCanvas.GetWorldRect(), thing = target.GetWorldRect();
        var own = Rect.GetWorldRect().Size;
        var tipLength = tip.Rect.Width * tip.LossyScale.X;
        if (layoutPreference == LayoutPreference.Vertical)
        {
            Vector2 way = new(0, tipLength + ((own.Y + thing.Height) / 2));
            if (TryPlace(thing.Center + way, TipPosition.Bottom) || TryPlace(thing.Center - way, TipPosition.Top))
                return;
        }

        var isOnTheRight = thing.Center.X > canvas.Center.X;
        var aside = tipLength + ((own.X + thing.Width) / 2);
        if (TryPlace(thing.Center + new Vector2(isOnTheRight ? -aside : aside, 0), isOnTheRight ? TipPosition.Right : TipPosition.Left))
            return;

        // Move the picker back into the canvas, but leave the tip at the item.
        var here = Rect.GetWorldRect();
        Vector3 back = new(0, here.YMax > canvas.YMax ? canvas.YMax - here.YMax : canvas.Y - here.Y, 0);
        Transform.Position += back;
        tip.Position -= back;

        bool TryPlace(Vector2 position, TipPosition side)
        {
            Transform.Position = new(position, 0);
            PositionTip(side);
            return Rect.IsVisibleInRect(parentCanvas) == RectVisibility.Inside;
        }
    }

    void PositionTip(TipPosition position)
    {
        (float turn, Vector2 anchor, Vector2 offset) = position switch
        {
            TipPosition.Left => (0f, new Vector2(0, 0.5f), new Vector2(2, 0)),
            TipPosition.Right => (180f, new Vector2(1, 0.5f), new Vector2(-2, 0)),
            TipPosition.Top => (-90f, new Vector2(0.5f, 1), new Vector2(0, -6)),
            TipPosition.Bottom => (90f, new Vector2(0.5f, 0), new Vector2(0, 27)),
            _ => throw new ArgumentOutOfRangeException(nameof(position), position, null),
        };
        tip.LocalEuler = new(0, 0, turn);
        (tip.AnchorMin, tip.AnchorMax, tip.AnchoredPosition) = (anchor, anchor, offset);
    }
}
