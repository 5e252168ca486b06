namespace Gloamcraft.Battle;

public partial class CreepMechanicsSettings
{
    public partial class CreepStat
    {
        /// <summary>Adds a row that shows the statistic at this level and the next.</summary>
        public void UpgradeInfo(LevelInfo level, List<LevelUpDiff> list)
        {
            var now = ValueForLevel(level);
            var next = IsUpgradable ? ValueForLevel(level.Next) : now;
            list.Add(Type switch
            {
                CreepStatType.Percent => LevelUpDiff.Percents(Key, now, next),
                CreepStatType.Duration => LevelUpDiff.Seconds(Key, now, next),
                _ => LevelUpDiff.Int(Key, now, next),
            });
        }
    }
}
