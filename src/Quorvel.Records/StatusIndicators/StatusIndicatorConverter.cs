using Quorvel.Data;

namespace Quorvel.Records;

public static class StatusIndicatorConverter
{
    const string UnspecifiedId = "unspecified";

    public static StatusIndicatorVO Convert(StatusIndicatorDto record) => new(
        record.Context,
        string.IsNullOrEmpty(record.Id) ? UnspecifiedId : record.Id,
        record.Updates,
        record.LastSeen,
        [.. record.Parameters]);
}
