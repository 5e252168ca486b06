switch (args.Length == 0 ? "" : args[0])
{
    case "battle":
        BattleTickBenchmark.Run();
        return 0;
    default:
        Console.Error.WriteLine("usage: Benchmarks battle");
        return 2;
}
