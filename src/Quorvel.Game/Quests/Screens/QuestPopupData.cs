using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Quests;

public sealed record QuestPopupData(QuestsTabType InitialTab) : IUiData;
