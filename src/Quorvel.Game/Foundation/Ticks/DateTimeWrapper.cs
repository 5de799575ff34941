using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ticks;

sealed class DateTimeWrapper : IDateTimeWrapper
{
    public DateTime UtcNow => Time.UtcNow;
}
