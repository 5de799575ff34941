namespace Quorvel.BattleView;

public class ProjectileView : EntityView;
