using Quorvel.Core;

namespace Quorvel.Productions;

public static class ProductionMessages
{
    public sealed record ProductionUpdated(string SourceId, int SourceSlotIndex) : IMessage
    {
        public ProductionUpdated(Production production) : this(production.SourceId, production.SourceSlotIndex)
        {
        }
    }
}
