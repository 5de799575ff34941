using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>There is one pot only.</summary>
public sealed class CraftingInProgressPopupPresenter : UiPresenter;
