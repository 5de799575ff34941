using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>Tells the player that another spell is already being crafted.</summary>
public sealed class CraftingInProgressPopupPresenter : UiPresenter;
