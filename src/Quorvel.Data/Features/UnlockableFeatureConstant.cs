namespace Quorvel.Data;

public enum UnlockableFeatureConstant
{
    Quests = 0,
    Alliance = 1,
}
