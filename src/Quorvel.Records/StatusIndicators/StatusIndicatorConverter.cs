using Quorvel.Data;

namespace Quorvel.Records;

public static class StatusIndicatorConverter
{
    public static StatusIndicatorVO Convert(StatusIndicatorDto record) => new(
        record.Context,
        string.IsNullOrEmpty(record.Id) ? StatusIndicatorVO.UnspecifiedId : record.Id,
        record.Updates,
        record.LastSeen,
        [.. record.Parameters]);
}
