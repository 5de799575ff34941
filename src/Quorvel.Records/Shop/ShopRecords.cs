using Quorvel.Data;

namespace Quorvel.Records;

public sealed class GetShopMessage : NakamaMessage
{
    public DateTime GetAt;
}

public sealed class ShopContentChangedDto : NakamaDto;

public sealed class ShopDto : NakamaDto
{
    public List<ShopPageDto> Pages = [];
    public List<string> ProductIds = [];
    public OneTimeBonusDto? OneTimeBonus;
}

public sealed class ShopPageDto : NakamaDto
{
    public string? Id;
    public List<ShopOfferDto> Offers = [];
}

public sealed class ShopOfferDto : NakamaDto
{
    public string? OfferId;
    public string? Type;
    public string? ProductId;
    public string? Payload;
    public string? FeatureMainType;
    public string? FeatureSubType;
    public List<PackedDto> Rewards = [];
    public string? Signature;
    public DateTime ExpiresAt;
    public int PurchasesLeft;
    public bool Popular;
    public bool BestDeal;
    public int OriginalPremiumAmount;
    public int Bonus;
    public string? Icon;
    public int PurchasesLimit;
    public string? PurchasesLimitGroup;
    public List<PackedDto> Requirements = [];
    public string? GroupId;
    public bool AlwaysActive;
    public ShopOfferActiveBonusDto? ActiveBonus;
}

public sealed class ShopOfferGroupDefinitionDto : NakamaDto
{
    public string? Id;
    public string? QuestGiver;
    public string? Background;
}

public sealed class ShopPurchasedDto : NakamaDto
{
    public string? TransactionId;
    public string? Product;
    public string? Payload;
    public string? OfferId;
    public List<PackedDto> ReceivedRewards = [];
}

public sealed class OneTimeBonusDto : NakamaDto
{
    public int Percent;
    public DateTime ExpiresAt;
}

public sealed class ShopOfferActiveBonusDto : NakamaDto
{
    public int BonusPercent;
    public int BonusAmount;
    public DateTime ExpiresAt;
    public string? ExpiresAtFormatted;
}

public sealed class BrowserShopUrlResponse : NakamaResponse
{
    public string? Url;
}
