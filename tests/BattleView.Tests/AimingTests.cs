using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class AimingTests
{
    private static WizardPlayer User => ViewStage.User!;

    [Fact]
    public void Aiming_with_any_card_does_not_change_the_battle_and_leaves_no_objects()
    {
        Assert.Equal(States(aims: false), States(aims: true));

        static List<int> States(bool aims)
        {
            using var stage = new ViewStage();
            var states = new List<int>();
            foreach (var card in Enum.GetValues<SpellType>().Select(Card).OfType<CardInfo>())
            {
                for (var lane = -1; lane <= 1 && stage.Battle.AllCreeps.Count < 10; lane++)
                {
                    stage.Summon(UnitType.Melee, -1, left: true, lane);
                    stage.Summon(UnitType.Ninja, 1, left: false, lane);
                }

                var view = aims ? Aim(card, -4) : null;
                foreach (var x in (float[])[-1, 1, 6])
                {
                    view?.SyncWithRaycastInfo(At(x, states.Count % 3 - 1));
                    stage.Run(0.06f);
                }

                view?.StartPrecast(card.CreateSpell(At(1).GridPosition, null));
                stage.Run(0.06f);
                view.OrNull()?.SceneObject.Destroy();
                states.Add(ViewStage.Hash(stage.Battle.Simulator));
            }

            stage.Run(2.1f);
            Assert.InRange(states.Count, 130, int.MaxValue);
            Assert.Empty(Previews());
            Assert.DoesNotContain(SceneObject.FindComponents<MeshRenderer>(),
                renderer => renderer.EngineEnabled && renderer.SharedMaterial?.Shader.Name == "World/Marker");
            return states;
        }
    }

    [Fact]
    public void Every_card_finds_the_same_targets_while_it_is_aimed_and_when_it_is_cast()
    {
        using var stage = new ViewStage();
        for (var lane = -1; lane <= 1; lane++)
        {
            stage.Summon(UnitType.Statue, -2, left: true, lane);
            stage.Summon(UnitType.Statue, 2, left: false, lane);
        }

        stage.Run(1);
        var wrong = new List<SpellType>();
        foreach (var card in Enum.GetValues<SpellType>().Select(Card).OfType<CardInfo>())
        {
            var view = Aim(card, 2);
            view.SyncWithRaycastInfo(At(2, lane: 1));
            stage.Run(0.06f);
            if (card.CreateSpell(At(2, lane: 1).GridPosition, null) is { } cast
                && !cast.Targets.ToHashSet().SetEquals(view.Spell!.Targets))
            {
                wrong.Add(card.SpellType);
            }

            view.SceneObject.Destroy();
        }

        Assert.Empty(wrong);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_card_affects_exactly_the_marked_units(bool userOnTheRight)
    {
        var wrong = new List<string>();
        foreach (var type in Enum.GetValues<SpellType>())
        {
            using var stage = new ViewStage(userOnTheRight: userOnTheRight);
            if (Card(type) is not { Settings.AvailableToUser: true } card)
                continue;
            foreach (var (x, lane) in new[] { (-4.5f, -1), (-1, 0), (2.3f, 1), (5.5f, 0) })
            {
                var units = PlaceIdleUnits(stage);
                var marked = Marked(stage, units, card, At(x, lane));
                var affected = Affected(stage, units, card, At(x, lane).GridPosition);
                if (!marked.SequenceEqual(affected))
                    wrong.Add($"{type} at {x} in lane {lane} marks {Places(marked)} and affects {Places(affected)}.");
            }
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        string Places(List<int> units) => $"[{string.Join(", ", units)}]";
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Units_are_previewed_where_they_will_stand_until_their_card_is_played(bool userOnTheRight)
    {
        using var stage = new ViewStage(userOnTheRight: userOnTheRight);
        stage.Summon(UnitType.Statue, userOnTheRight ? 2 : -2, left: !userOnTheRight, lane: 1);
        stage.Run(1);
        var card = Card(SpellType.SpawnUnit_Skeleton)!;
        var view = Aim(card, 0);
        stage.Run(0.1f);
        Assert.Empty(Previews());

        view.SyncWithRaycastInfo(At(0, lane: 1));
        stage.Run(0.1f);

        var place = ((SpawnUnitSpell)view.Spell!).GetAllSpawnPositions()[0].Position.ToWorldPosition(0);
        var shown = Previews();
        Assert.InRange(place.x, -5.9f, -0.1f);
        Assert.Equal([1.4f, 2, 2.6f], shown.Select(unit => MathF.Round(unit.Transform.Position.z, 1)).Order());
        Assert.All(shown, unit => Assert.Equal(place.x, unit.Transform.Position.x, 0.3f));
        Assert.All(shown, unit => Assert.Equal(1, unit.Transform.Forward.x, 0.01f));
        Assert.Equal([false, false, true], SceneObject.FindComponents<GroundHighlight>().Select(lane => lane.Highlighted));

        User.CardPlayed.Dispatch(new SpellAction(view.Spell, Card(SpellType.SpawnUnit_Skeleton)!, 0));
        stage.Run(0.1f);
        Assert.True(view.Alive());
        User.CardPlayed.Dispatch(new SpellAction(view.Spell, card, 0));
        stage.Run(0.1f);
        Assert.False(view.Alive());
        Assert.All(shown, unit => Assert.Null(unit.Data));
        Assert.All(shown, unit => Assert.Equal((0, null), (unit.MeshRenderer!.SortingOrder, unit.MeshRenderer.Properties)));
    }

    [Fact]
    public void Dead_units_are_previewed_at_their_gate_while_they_can_be_resurrected()
    {
        using var stage = new ViewStage();
        Aim(Card(SpellType.Resurrection)!, 0);
        var unit = stage.Summon(UnitType.Melee, 0, lane: -1);
        stage.Run(1);

        unit.Kill(stage.Fate);
        stage.Run(1);

        Assert.Equal(new Vector3(-6, 0, -2), Assert.Single(Previews()).Transform.Position);
        stage.Run(6);
        Assert.Empty(Previews());
    }

    [Theory]
    [InlineData(SpellType.Freeze, -5.9f, 5.9f, 1)]
    [InlineData(SpellType.Spell_Arrows, -10, -2, 3)]
    public void Marked_area_covers_the_reach_of_its_card(SpellType type, float from, float to, int lanes)
    {
        using var stage = new ViewStage();
        var view = Aim(Card(type)!, 3);
        stage.Run(0.1f);

        var pieces = view.SceneObject.GetComponentsInChildren<MeshRenderer>().Select(piece => piece.Transform).ToList();
        var ends = pieces.SelectMany(piece => new[] { -0.5f, 0.5f }.Select(x => piece.LocalToWorld.Point(new Vector3(x, 0)).x));
        Assert.Equal(from, ends.Min(), 0.01f);
        Assert.Equal(to, ends.Max(), 0.01f);
        Assert.Equal(lanes, pieces.DistinctBy(piece => MathF.Round(piece.Position.z)).Count());
    }

    [Fact]
    public void Aiming_view_of_a_mimic_ends_when_the_mimic_is_played()
    {
        using var stage = new ViewStage();
        var mimic = Card(SpellType.Illusion_09_Mimic)!;
        mimic.OnCardPlayed(Card(SpellType.LavaRift)!);
        var view = Aim(mimic, 0);

        User.CardPlayed.Dispatch(new SpellAction(view.Spell!, mimic, 0));
        stage.Run(0.1f);

        Assert.False(view.Alive());
    }

    [Fact]
    public void Aiming_view_ends_if_the_battle_ends_before_the_cast()
    {
        using var stage = new ViewStage();
        var card = Card(SpellType.SpawnUnit_Brute)!;
        var view = Aim(card, -4);
        view.StartPrecast(card.CreateSpell(At(-4).GridPosition, null));

        stage.Battle.KillWizard(CreepOwner.RightPlayer);
        stage.Run(0.1f);

        Assert.False(view.Alive());
        Assert.Empty(Previews());
    }

    [Fact]
    public void Aiming_view_without_a_spell_ends_after_five_seconds()
    {
        using var stage = new ViewStage();
        var view = Aim(Card(SpellType.LavaRift)!, 0);
        view.Data = null;
        stage.Run(4.9f);
        Assert.True(view.Alive());
        stage.Run(0.2f);
        Assert.False(view.Alive());
    }

    [Theory]
    [InlineData(SpellType.Chaos_06_FireTouch, 0, 11, true)]
    [InlineData(SpellType.Chaos_06_FireTouch, 11, 0, false)]
    [InlineData(SpellType.Divine_16_Heroism, 9, 0, true)]
    [InlineData(SpellType.LavaRift, 1, 0, false)]
    public void Card_for_one_target_snaps_to_a_unit_near_the_pointer(SpellType type, float right, float up, bool snaps)
    {
        using var stage = new ViewStage();
        var enemy = stage.Summon(UnitType.Melee, 2, left: false);
        var camera = LookAtTheField();
        var seen = camera.WorldToScreen(enemy.Position.ToWorldPosition(0.5f));
        var pointer = new Vector2(seen.x, seen.y) + new Vector2(right, up) * Dimension.MillimetersToScaledPixels(1);

        var info = BattleRaycastInfo.DoTheRaycast(camera, pointer, Card(type)!.CreateSpell(At(0).GridPosition, null));

        Assert.Equal(snaps, info.Creep == enemy && info.GridPosition == enemy.Position);
    }

    [Theory]
    [InlineData(false, 3, 1.2f, 3, 1)]
    [InlineData(false, -8, -5, -6, -1)]
    [InlineData(true, -3, 0.9f, 3, 0)]
    public void Pointer_selects_the_nearest_position_on_the_field(bool userOnTheRight, float x, float z, float placeX, int lane)
    {
        using var stage = new ViewStage(userOnTheRight: userOnTheRight);
        var camera = LookAtTheField();
        var seen = camera.WorldToScreen(new Vector3(x, 0, z));

        var place = BattleRaycastInfo.DoTheRaycast(camera, new Vector2(seen.x, seen.y), null).GridPosition;

        Assert.Equal(placeX, (float)place.x, 0.01f);
        Assert.Same(stage.Battle.AllLanes[lane + 1], place.Lane);
    }

    /// <summary>Replaces all units by new ones that do nothing, so that only a card can change them.</summary>
    private static List<Creep> PlaceIdleUnits(ViewStage stage)
    {
        foreach (var old in stage.Battle.AllCreeps.Where(creep => !creep.IsWizardly).ToList())
            old.Kill(stage.Fate);
        var units = new List<Creep>();
        for (var lane = -1; lane <= 1; lane++)
        {
            units.Add(stage.Summon(UnitType.Ranged, -5, left: false, lane));
            units.Add(stage.Summon(UnitType.Brute, -2.5f, left: true, lane));
            units.Add(stage.Summon(UnitType.SkeletonSwordsman, 0, left: false, lane));
            units.Add(stage.Summon(UnitType.Ranged, 2.5f, left: true, lane));
            units.Add(stage.Summon(UnitType.ShieldBearer, 5, left: false, lane));
        }

        foreach (var unit in units)
        {
            unit.Brain.Clear();
            unit.CurrentHealthPercent = 0.8f;
        }

        stage.Run(0.2f);
        return units;
    }

    /// <summary>Returns the indices of the units whose markers light up while the card is held over the place.</summary>
    private static List<int> Marked(ViewStage stage, List<Creep> units, CardInfo card, BattleRaycastInfo place)
    {
        var view = Aim(card, 0);
        view.SyncWithRaycastInfo(place);
        BattleCameraController.BattlefieldInput = new AimedSpell(view.Spell);
        stage.Run(0.1f);
        BattleCameraController.BattlefieldInput = null;
        view.SceneObject.Destroy();
        return [.. Enumerable.Range(0, units.Count).Where(i =>
            stage.ViewOf(units[i]).GetComponentInChildren<BlobMesh>()!.Look.z == 1)];
    }

    /// <summary>Casts the card and returns the indices of the units whose state it has changed.</summary>
    private static List<int> Affected(ViewStage stage, List<Creep> units, CardInfo card, NVector2 place)
    {
        var before = units.ConvertAll(State);
        var spell = card.CreateSpell(place, null)!;
        if (stage.Battle.CastSpell(spell, place, User.Owner, [.. spell.Targets]))
        {
            stage.Until(() => spell.IsFirstActDone && !stage.Battle.AllCreeps.Exists(IsArriving));
            stage.Run(0.2f);
        }

        spell.Deactivate();
        return [.. Enumerable.Range(0, units.Count).Where(i => State(units[i]) != before[i])];

        static bool IsArriving(Creep unit) => unit is { CanExecuteSpawnAction: true, Settings.HasSpawnAction: true };
    }

    private static int State(Creep unit)
    {
        var age = unit.TimeSinceInitialization;
        unit.TimeSinceInitialization = 0;
        var writer = new HashCodeStreamWriterZl();
        writer.Write(unit);
        unit.TimeSinceInitialization = age;
        return writer.CurrentHash;
    }

    private static Camera LookAtTheField()
    {
        var camera = Camera.Main!;
        camera.Transform.Position = new Vector3(0, 12.5f, -14.8f);
        camera.Transform.Rotation = Quaternion.FromAngles(42, 0, 0);
        camera.FieldOfView = 30;
        return camera;
    }

    private static CardInfo? Card(SpellType type) =>
        Content.Load<SpellSettings>($"GameMechanics/Spells/{type}SpellSettings") == null
            ? null
            : SettingsProvider.DefaultProvider.SpellSettingFor(type, LevelInfo.NoUpgrades)!.CreateCard(User);

    private static BattleRaycastInfo At(float x, int lane = 0) => new(new NVector2(x, lane));

    private static CastSpellView Aim(CardInfo card, float x) => CastSpellViewPool.Fetch(card, At(x).GridPosition)!;

    private static List<MinionView> Previews() => SceneObject.FindComponents<MinionView>().FindAll(view => view.IsPreview);

    private sealed record AimedSpell(Spell? CurrentCastSpell) : IBattlefieldInput
    {
        public NGroup? Battlefield => null;
    }
}
